using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public ErrorString m_ErrorString = new();
    public List<tagLanguage> m_LanguageList = [];

    /// <summary>One word a line. An empty one would stand in every text and refuse them all.</summary>
    public void LoadFishErrorStringFile(string words) => m_ErrorString.StrList = [.. words.Split('\r', '\n').Where(static word => word != "")];

    public void LoadFishLanguage(XElement section) =>
        m_LanguageList = [.. section.Elements().Select(static language => new tagLanguage(language.Name.LocalName, language.Value))];
}
