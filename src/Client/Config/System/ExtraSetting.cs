using System.Xml.Linq;

namespace Dorvane.Client.Config;

public sealed class ExtraSetting : Singleton<ExtraSetting>
{
    /// <summary>A catch above this many times the bullet rate opens the big-catch window.</summary>
    public ushort WonderFulBase;

    public void Read(XElement config) => WonderFulBase = config.Child("ServerVersion").U16("wonderful_base", 0);
}
