using System.Xml.Linq;

namespace Dorvane.Client.Config;

/// <summary>The settings for several catches in a row.</summary>
public sealed class DoubleHit : Singleton<DoubleHit>
{
    /// <summary>Seconds within which the next catch must follow to continue the row.</summary>
    public float IntervalTime;

    public ushort MaxTimes;

    public void Read(XElement config)
    {
        var combo = config.Child("Combo");
        IntervalTime = combo.F32("sustain_time", 0);
        MaxTimes = combo.U16("buff_cycle", 0);
    }
}
