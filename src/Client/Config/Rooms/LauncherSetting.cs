using System.Xml.Linq;

namespace Dorvane.Client.Config;

public sealed class LauncherSetting : Singleton<LauncherSetting>
{
    /// <summary>
    /// IDs of two cannons: bullets of the first freeze the fish that they hit, those of the second fly on through the
    /// fish.
    /// </summary>
    public const byte Freezing = 3;
    public const byte Piercing = 4;

    /// <summary>All cannons, indexed by ID.</summary>
    public LauncherData[] LauncherDataList = [];

    public void Read(XElement config)
    {
        var lasers = config.Child("Energy");
        var cannons = config.Child("Cannon");
        if (lasers.Elements().Count() != cannons.Elements().Count())
            throw new ConfigFault("energyNode<>cannonNode");

        var fish = config.Child("Fish").Elements().ToList();
        var fishCount = fish.Sum(static kind => kind.U8("maxcount", 0));
        var fishValue = fish.Sum(static kind => kind.U8("maxcount", 0) * kind.U16("value", 0));

        LauncherDataList = lasers.ById("Exist the same launcher id.", ReadLaser);
        foreach (var cannon in cannons.Elements())
        {
            var launcher = LauncherDataList[cannon.U8("id", 0)];
            Complete(launcher, cannon);
        }

        LauncherData ReadLaser(XElement laser) =>
            new()
            {
                ID = laser.U8("id", 0),
                LaserCDTime = laser.F32("cditme", 0),
                LaserReduction = laser.Reduction(),
                Energy = FullGauge(laser, fishCount, fishValue),
            };
    }

    private static void Complete(LauncherData launcher, XElement cannon)
    {
        launcher.name = cannon.Text("name");
        launcher.Interval = cannon.F32("launcherinterval", 0);
        launcher.Interval_2 = cannon.F32("launcherinterval_2", 0);
        launcher.Interval_5 = cannon.F32("launcherinterval_5", 0);
        launcher.Consume = cannon.U8("consume", 0);
        launcher.Speed = cannon.F32("bulletspeed", 0);
        launcher.nItemid = cannon.U16("itemid", 0);
        launcher.nItemcount = cannon.U32("itemcount", 0);
        launcher.nSkillBind = cannon.U8("skill", 0);
        launcher.IsUsed = cannon.U8("IsUsed", 0);
    }

    /// <summary>
    /// Returns the energy that fully charges a cannon's laser at a bullet rate of 1; at higher rates, it is multiplied
    /// by the rate. It is the laser's average income times its energy ratio. Income and energy are both truncated to
    /// whole numbers, as in the hall.
    /// </summary>
    private static ushort FullGauge(XElement laser, int fishCount, int fishValue)
    {
        var leastCatch = laser.U8("mincatch", 0);
        var mostCatch = laser.U8("maxcatch", 0);
        var averageCatch = (leastCatch + mostCatch) * 0.5f;
        var worth = averageCatch / fishCount * fishValue;
        var correction = laser.U16("revise", 0);
        var income = checked((ushort)(worth + correction));
        var energyRatio = laser.F32("energyratio", 0);
        return checked((ushort)(energyRatio * income));
    }
}
