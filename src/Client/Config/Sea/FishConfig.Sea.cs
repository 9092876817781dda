using System.Numerics;
using System.Xml.Linq;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public tagQuorvik m_QuorvikConfig = new();
    public tagTamselConfig m_TamselConfig = new();
    public tagSkellanConfig m_Skellan = new();

    private void LoadHunterConfig(XElement game)
    {
        m_QuorvikConfig = new()
        {
            PointerRotateSpeed = game.U32("PointerRotateSpeed"),
            PointerRotateMax = game.I32("PointerRotateMax"),
            PointerRotateMin = game.I32("PointerRotateMin"),
            JoinRoomId = game.U8("JoinRoomId"),
        };
        m_QuorvikConfig.Quorvik_GoldDict.FillOnce(
            game.Elements("QuorvikGold"),
            static band =>
                new(
                    band.U8("ID"),
                    band.I64("MiniGold"),
                    band.I64("MaxGold"),
                    band.Flag("IsShowBossEffect"),
                    band.Flag("IsShackScreen")
                ),
            static band => band.ID
        );
    }

    private void LoadTamselConfig(XElement game)
    {
        m_TamselConfig = new()
        {
            JoinVip = game.U8("JoinVip"),
            ActionCount = game.U8("ActionCount"),
            ActionTime = game.U32("ActionTime"),
            RankUpdate = game.U32("RankUpdate"),
            CanStealingNum = game.U32("CanStealingNum"),
            FirstGold = game.U32("FirstGold", 0),
            SellMiniNum = game.U32("SellMiniNum"),
            SellMaxNum = game.U32("SellMaxNum"),
            FeedRate = game.U32("FeedRate"),
            FishRate = game.U32("FishRate"),
            FeedMinNum = game.U32("FeedMinNum"),
            FeedMaxNum = game.U32("FeedMaxNum"),
            FishMaxWeight = game.U64("FishMaxWeight"),
            RefreshPoolInfoTime = game.U32("RefreshPoolInfoTime"),
        };
        m_TamselConfig.Tamsel_WeightDict.FillOnce(
            game.Elements("Tamsel_Weight"),
            static weight =>
                new(
                    weight.U8("ID"),
                    weight.U32("MiniWeight"),
                    weight.U32("MaxWeight"),
                    weight.Text("FishName"),
                    weight.U32("FishScale") / 100f,
                    weight.U8("FishMesh"),
                    weight.Flag("IsShowEffect"),
                    weight.Flag("IsShowCrown")
                ),
            static weight => weight.ID
        );
        m_TamselConfig.Tamsel_FeedShopDict.FillOnce(
            game.Elements("Tamsel_FeedShop"),
            static feed => new(feed.U8("ID"), feed.U32("FeedNum"), feed.Text("FeedName"), feed.Text("FeedIcon")),
            static feed => feed.ID
        );
        m_TamselConfig.Tamsel_SellFishDict.FillOnce(
            game.Elements("Tamsel_SellFish"),
            static sell => new(sell.U8("ID"), sell.U32("SellNum"), sell.Text("SellName"), sell.Text("SellIcon")),
            static sell => sell.ID
        );
    }

    private void LoadSkellanConfig(XElement game)
    {
        m_Skellan = new()
        {
            JoinRoomNum = game.U32("JoinRoomGlobel"),
            PlayerGravityScale = Hundredths("PlayerGravityScale"),
            MouseUpForce = Hundredths("MouseUpForce"),
            PauseTime = game.U32("PauseTime"),
            FarDistanceTime = game.U32("FarDistanceTime"),
            TableFee = game.U32("TableFee"),
            GetRewardConditions = game.U32("GetRewardConditions"),
            RankGetRewardIndex = game.U32("RankGetRewardIndex"),
            TreasureGetRewardIndex = game.U32("TreasureGetRewardIndex"),
            SendRewardTime = game.U32("SendRewardTime"),
            ChangeSpeedtime = game.U32("ChangeSpeedDis"),
            ChangeSpeedAdd = Hundredths("ChangeSpeedAdd"),
            UpSpeedAdd = Hundredths("UpSpeedAdd"),
            DistanceRate = Hundredths("DistanceRate"),
        };

        foreach (var reward in game.Child("Rewards").Elements())
        {
            var first = reward.U8("BeginIndex");
            var last = reward.U8("EndIndex");
            for (int place = first; place <= last; place++)
            {
                var prize = new tagSkellanReward((ushort)place, reward.U16("RewardID"), reward.U16("RewardPoolRate"));
                m_Skellan.Reward.Add((byte)place, prize);
            }
        }

        var layers = game.Child("Pillars").Elements();
        m_Skellan.SkellanPillarConfigDic.Fill(layers, ReadLayer, static layer => layer.m_BgType);

        float Hundredths(string name) => game.U32(name) / 100f;
    }

    private SkellanBgConfig ReadLayer(XElement layer) =>
        new(m_Skellan)
        {
            m_BgType = layer.Named<SkellanBgType>("PillarType"),
            m_Parents = layer.Text("Parents"),
            Speed = layer.F32("SpeedFirst"),
            SpriteDepth = layer.I32("Depth"),
            RandNum = layer.U32("RandNum"),
            RandDis_x_Min = layer.I32("RandDis_x_Min"),
            RandDis_x_Max = layer.I32("RandDis_x_Max"),
            RandDix_Y_Min = layer.I32("RandDix_Y_Min"),
            RandDix_Y_Max = layer.I32("RandDix_Y_Max"),
            IsRandParents = layer.Flag("isRandParents"),
            FisrtInitPos = ReadFirstPosition(layer),
        };

    private static Vector3 ReadFirstPosition(XElement layer)
    {
        // The table counts from the screen's lower left corner, the game from its middle.
        var fromLeft = layer.U32("FisrtPosAddX");
        return new(fromLeft - (Stage.Width / 2), -Stage.Height / 2, 0);
    }
}
