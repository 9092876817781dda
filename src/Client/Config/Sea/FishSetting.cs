using System.Xml.Linq;

namespace Dorvane.Client.Config;

public sealed class FishSetting : Singleton<FishSetting>
{
    /// <summary>
    /// The IDs of swimming fish stay below this: they start again from the beginning before they reach it.
    /// </summary>
    public const ushort FISH_MAX_NUM = 65535;

    /// <summary>All kinds of fish, indexed by ID.</summary>
    public FishData[] FishDataList = [];

    /// <summary>The kinds of fish that have a value, cheapest first.</summary>
    public List<OrderFishByGold> SortFishList = [];

    public FishDeadTimeData FishDeadTime = new();

    /// <summary>
    /// The value from which a fish is a boss. The next two: the values from which any fish's catch is celebrated, and
    /// its arrival announced.
    /// </summary>
    public uint BossFishRate = 80;
    public uint BossFishRateShowCoinEffect = 20;
    public uint BossFishRateShowBossComming = 300;

    /// <summary>The kinds of fish that carry red packets.</summary>
    public List<uint> HongBaoFishID = [];

    /// <summary>Groups of fish whose arrival is never announced.</summary>
    public List<int> NotShowBossCommingGroupID = [];

    public void Read(XElement config)
    {
        var section = config.Child("Fish");
        BossFishRate = section.U32("BossFishRate");
        BossFishRateShowCoinEffect = section.U32("BossFishRateShowCoinEffect");
        BossFishRateShowBossComming = section.U32("BossFishRateShowBossComming");
        FishDataList = section.ById("Exist the same fish id:{0}", ReadFish);
        SortByGold();

        HongBaoFishID = [.. config.Child("HongBaoFish").Elements().Select(static fish => fish.U32("ID"))];
        var unannounced = config.Child("NotShowBossCommingGroup").Elements();
        NotShowBossCommingGroupID = [.. unannounced.Select(static group => group.I32("ID"))];
        FishDeadTime = ReadDeadTime(config.Child("FishDeadTime"));
    }

    public void SortByGold()
    {
        var all = FishDataList.Select(static (fish, index) => new OrderFishByGold((byte)index, fish.ID, fish.Gold));
        SortFishList = [.. all.Where(static fish => fish.Gold != 0).OrderBy(static fish => fish.Gold)];
    }

    private static FishData ReadFish(XElement fish) =>
        new()
        {
            ID = fish.U8("id", 0),
            Gold = fish.U16("value", 0),
            Name = fish.Text("name"),
            Decl = fish.Text("declare"),
            goldnum = fish.U8("goldnum", 0),
            Music = fish.I32("Music"),
        };

    private static FishDeadTimeData ReadDeadTime(XElement times) =>
        new()
        {
            TianZai_DouDong_Time = times.F32("TianZai_DouDong", 0),
            TianZai_Stay_Time1 = times.F32("TianZai_Stay_Min", 0),
            TianZai_Stay_Time2 = times.F32("TianZai_Stay_Max", 0),
            TianZai_Dead_Time1 = times.F32("TianZai_Dead_Min", 0),
            TianZai_Dead_Time2 = times.F32("TianZai_Dead_Max", 0),
            Bullet_BingDong_Dead_Time1 = times.F32("Bullet_BingDong_Dead_Min", 0),
            Bullet_BingDong_Dead_Time2 = times.F32("Bullet_BingDong_Dead_Max", 0),
            BingDong_Dead_Time1 = times.F32("BingDong_Dead_Min", 0),
            BingDong_Dead_Time2 = times.F32("BingDong_Dead_Max", 0),
            ShanDian_Dead_Time1 = times.F32("ShanDian_Dead_Min", 0),
            ShanDian_Dead_Time2 = times.F32("ShanDian_Dead_Max", 0),
            LongJuanFeng_Dead_Time1 = times.F32("LongJuanFeng_Dead_Min", 0),
            LongJuanFeng_Dead_Time2 = times.F32("LongJuanFeng_Dead_Max", 0),
            JiGuang_Stay_Time = times.F32("JiGuang_Stay_Time", 0),
            JiGuang_Dead_Time1 = times.F32("JiGuang_Dead_Min", 0),
            JiGuang_Dead_Time2 = times.F32("JiGuang_Dead_Max", 0),
            ShandDian_Speed = times.F32("ShandDian_Speed", 0),
            JiGuang_Speed = times.F32("JiGuang_Speed", 0),
            JiGuang_BingDong_Speed = times.F32("JiGuang_BingDong_Speed", 0),
            TianZai_Speed = times.F32("TianZai_Speed", 0),
            BingDong_Speed = times.F32("BingDong_Speed", 0),
        };

    /// <summary>A kind of fish: its index in <see cref="FishDataList"/>, its ID and its value.</summary>
    public readonly record struct OrderFishByGold(byte ArrIndex, byte FishID, int Gold);
}
