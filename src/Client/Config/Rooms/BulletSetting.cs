using System.Xml.Linq;

namespace Dorvane.Client.Config;

/// <summary>
/// The bullet rates: the gold that a shot costs with an ordinary cannon. All arrays are indexed by the rate's number.
/// </summary>
public sealed class BulletSetting : Singleton<BulletSetting>
{
    /// <summary>
    /// The price of a shot in gold, and the gold that a caught fish of value 1 brings. Some cannons multiply the price.
    /// </summary>
    public ushort[] BulletRate = [];

    /// <summary>Price in diamonds for unlocking each rate; RateReward holds the IDs of the rewards for it.</summary>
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

        var cannons = config.Child("Cannon").Elements();
        var freezing = cannons.FirstOrDefault(static cannon => cannon.U8("id", 0) == LauncherSetting.Freezing);
        if (freezing is not null)
            FreezeBulletReduction = freezing.Reduction();
    }

    private static ushort[] ReadRates(XElement section, string what) =>
        section.ById("Exist the same rate id:{0}", rate => rate.U16(what, 0));
}
