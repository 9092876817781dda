using System.Xml.Linq;

namespace Dorvane.Client.Config;

/// <summary>The bullet rates, by index.</summary>
public sealed class BulletSetting : Singleton<BulletSetting>
{
    /// <summary>What a shot costs, and a fish of value 1 brings.</summary>
    public ushort[] BulletRate = [];

    /// <summary>Diamonds to unlock the rate, and the reward for it.</summary>
    public ushort[] RateUnlock = [];
    public ushort[] RateReward = [];

    public byte ShowRateID;
    public ReductionData FreezeBulletReduction;

    public void Read(XElement config)
    {
        var section = config.Child("Rate");
        ShowRateID = section.U8("ShowRateID", 0);
        BulletRate = ReadRates(section, "value");
        RateUnlock = ReadRates(section, "unlock");
        RateReward = ReadRates(section, "unlockreward");

        if (config.Child("Cannon").Elements().FirstOrDefault(static cannon => cannon.U8("id", 0) == LauncherSetting.Freezing) is { } freezing)
            FreezeBulletReduction = freezing.Reduction();
    }

    private static ushort[] ReadRates(XElement section, string what) => section.ById("Exist the same rate id:{0}", rate => rate.U16(what, 0));
}
