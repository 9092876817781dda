using System.Xml.Linq;

namespace Dorvane.Client.Config;

public sealed class Experience : Singleton<Experience>
{
    /// <summary>The total experience at which each level begins, indexed by level.</summary>
    public uint[] Exp = [];

    public void Read(XElement config) =>
        Exp = config.Child("Rank").ById("Exist the same level id:{0}", static level => level.U32("experience", 0));
}
