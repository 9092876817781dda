/*
 * Reads the settings of three slot games from XML into m_QuibConfig, m_TrovConfig and
 * m_PloomConfig. Each loader takes the element of its game and replaces the whole config object,
 * so nothing from an earlier load remains, and code that kept a reference to the old object goes
 * on seeing the old values. Single values are set in the initializer; several keyed tables are
 * filled afterwards, so the new object is incomplete until its loader returns. All three loaders
 * share ReadLineBets.
 */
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

        // Several paths can lead to the same LineID. Grouping makes each key unique, which Add
        // requires, and keeps the table's order within a group: LineIDs 2, 1, 2 give key 2 the
        // first and third path.
        var paths = game.Elements("QuibDragLine").Select(ReadDragLine);
        foreach (var pathsToTarget in paths.GroupBy(static path => path.LineID))
            m_QuibConfig.DragLineDic.Add(pathsToTarget.Key, [.. pathsToTarget]);

        foreach (var (index, grade) in game.Elements("Grade").Index())
        {
            // The level comes from the position of the Grade element, not from an attribute: the
            // first has index 0 and becomes level 1. Reordering the elements therefore changes the
            // rewards.
            var level = (byte)(index + 1);
            m_QuibConfig.LineReward.Add(level, [.. grade.Elements("Step").Select(ReadLineReward)]);
        }
    }

    /// <summary>
    /// The arguments are positional and five of them are floats, so a swapped pair would still
    /// compile.
    /// </summary>
    private static tagQuibLineReward ReadLineReward(XElement step) =>
        new(
            step.U8("LianJieShu"),
            step.F32("baoshi1"),
            step.F32("baoshi2"),
            step.F32("baoshi3"),
            step.F32("baoshi4"),
            step.F32("baoshi5")
        );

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

    /// <summary>
    /// JackpotOf divides by the highest of these bets. With a pool of 10000 and a bet of 100, a
    /// highest bet of 500 gives 2000; raising it to 1000 halves that.
    /// </summary>
    private void LoadPloomConfig(XElement game) =>
        m_PloomConfig = new()
        {
            JoinRoomNum = game.U32("JoinRoomGlobel"),
            AutoVipLevle = game.U8("AutoVipLevle"),
            MulToolsLevel = game.U8("MulToolsLevel"),
            MulToolsBet = game.U32("MulToolsBet", uint.MaxValue),
            Ploom_EveryLineBetMap = ReadLineBets(game.Elements("Ploom_EveryLineBet")),
        };

    /// <summary>
    /// ToDictionary throws on a repeated key, so only the first bet with an ID is kept: IDs 1, 1, 2
    /// with Money 100, 200, 500 give 1 = 100 and 2 = 500.
    /// </summary>
    private static Dictionary<byte, uint> ReadLineBets(IEnumerable<XElement> bets) =>
        bets.DistinctBy(static bet => bet.U8("ID"))
            .ToDictionary(static bet => bet.U8("ID"), static bet => bet.U32("Money"));

    private static tagQuibDragLine ReadDragLine(XElement path)
    {
        return new(
            path.I8("LineID"),
            path.U32("percent"),
            path.F32("gravityScale"),
            path.F32("StartForce"),
            [ReadPeg(1), ReadPeg(2), ReadPeg(3), ReadPeg(4)]
        );

        // Pairs BallName_1 with Force_1, and so on up to 4; the pegs stay in that order.
        tagLinePosForce ReadPeg(int peg) => new(path.Text($"BallName_{peg}"), path.F32($"Force_{peg}"));
    }
}
