using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public tagQuibConfig m_QuibConfig = new();
    public tagTrovConfig m_TrovConfig = new();
    public tagPloomConfig m_PloomConfig = new();

    private void LoadQuibConfig(XElement game)
    {
        m_QuibConfig = new()
        {
            JoinRoomNum = game.U32("JoinRoomGlobel"),
            EveryLineBetMap = ReadLineBets(game.Elements("EveryLineBet")),
        };
        m_QuibConfig.LevelMap.FillOnce(
            game.Elements("QuibLevel"),
            static level =>
                new(
                    level.U8("Level"),
                    level.U8("Row"),
                    level.U8("Col"),
                    level.U8("MiniLine"),
                    level.U8("BigWinLineNum"),
                    level.U8("MaxLineNum")
                ),
            static level => level.Level
        );

        foreach (var ways in game.Elements("QuibDragLine").Select(ReadDragLine).GroupBy(static way => way.LineID))
            m_QuibConfig.DragLineDic.Add(ways.Key, [.. ways]);

        foreach (var (number, grade) in game.Elements("Grade").Index())
            m_QuibConfig.LineReward.Add(
                (byte)(number + 1),
                [
                    .. grade
                        .Elements("Step")
                        .Select(static step => new tagQuibLineReward(
                            step.U8("LianJieShu"),
                            step.F32("baoshi1"),
                            step.F32("baoshi2"),
                            step.F32("baoshi3"),
                            step.F32("baoshi4"),
                            step.F32("baoshi5")
                        )),
                ]
            );
    }

    private void LoadTrovConfig(XElement game)
    {
        m_TrovConfig = new()
        {
            JoinRoomNum = game.U32("JoinRoomGlobel"),
            LastShowNum = game.U8("LastShowNum"),
            FirstShowNum = game.U8("FirstShowNum"),
            GrayAtlasID = game.U8("GrayAtlasID"),
            AutoVipLevle = game.U8("AutoVipLevle"),
            Trov_EveryLineBetMap = ReadLineBets(game.Elements("Trov_EveryLineBet")),
        };
        m_TrovConfig.Trov_Atlas_Dic.FillOnce(
            game.Elements("Trov_Atlas"),
            static atlas => new(atlas.U8("AtlasID"), atlas.Text("AtlasName")),
            static atlas => atlas.AtlasID
        );
        m_TrovConfig.Trov_Card_Dic.FillOnce(
            game.Elements("Trov_Card"),
            static card =>
                new(
                    card.I32("ID"),
                    card.U8("AtlasID"),
                    card.Text("SpriteName"),
                    card.Text("AnimSpriteName"),
                    card.Text("GraySpriteName"),
                    card.Text("BonusGamex"),
                    card.Bytes("AnimAltasID", '_')
                ),
            static card => card.ID
        );
        m_TrovConfig.Trov_BonusGamex.FillOnce(
            game.Elements("Trov_BonusGamex"),
            static place => new(place.U8("PosID"), place.U8("CardID"), place.U8("PosX"), place.U8("PosY")),
            static place => place.PosID
        );
    }

    private void LoadPloomConfig(XElement game) =>
        m_PloomConfig = new()
        {
            JoinRoomNum = game.U32("JoinRoomGlobel"),
            AutoVipLevle = game.U8("AutoVipLevle"),
            MulToolsLevel = game.U8("MulToolsLevel"),
            MulToolsBet = game.U32("MulToolsBet", uint.MaxValue),
            Ploom_EveryLineBetMap = ReadLineBets(game.Elements("Ploom_EveryLineBet")),
        };

    private static Dictionary<byte, uint> ReadLineBets(IEnumerable<XElement> bets) =>
        bets.DistinctBy(static bet => bet.U8("ID"))
            .ToDictionary(static bet => bet.U8("ID"), static bet => bet.U32("Money"));

    private static tagQuibDragLine ReadDragLine(XElement way) =>
        new(
            way.I8("LineID"),
            way.U32("percent"),
            way.F32("gravityScale"),
            way.F32("StartForce"),
            [
                .. Enumerable
                    .Range(1, 4)
                    .Select(peg => new tagLinePosForce(way.Text($"BallName_{peg}"), way.F32($"Force_{peg}"))),
            ]
        );
}
