using System.Xml.Linq;

namespace Dorvane.Client.Config;

/// <summary>Catches in a row.</summary>
public sealed class DoubleHit : Singleton<DoubleHit>
{
    /// <summary>Seconds from one catch to the next in which the row goes on.</summary>
    public float IntervalTime;

    public ushort MaxTimes;

    public void Read(XElement config)
    {
        var combo = config.Child("Combo");
        IntervalTime = combo.F32("sustain_time", 0);
        MaxTimes = combo.U16("buff_cycle", 0);
    }
}
