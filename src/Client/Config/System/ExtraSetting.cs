using System.Xml.Linq;

namespace Dorvane.Client.Config;

public sealed class ExtraSetting : Singleton<ExtraSetting>
{
    /// <summary>
    /// The big-catch window opens if a catch brings more gold than this times the bullet rate or, for a skill, times
    /// <see cref="SkillData.multiple"/>.
    /// </summary>
    public ushort WonderFulBase;

    public void Read(XElement config) => WonderFulBase = config.Child("ServerVersion").U16("wonderful_base", 0);
}
