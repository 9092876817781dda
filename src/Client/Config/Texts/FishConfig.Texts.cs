using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public ErrorString m_ErrorString = new();
    public List<tagLanguage> m_LanguageList = [];

    /// <summary>
    /// Reads the forbidden words, one from each line. Empty lines are left out: every text contains an empty word, and
    /// would be refused.
    /// </summary>
    public void LoadFishErrorStringFile(string words) =>
        m_ErrorString.StrList = [.. words.Split('\r', '\n').Where(static word => word != "")];

    public void LoadFishLanguage(XElement section) =>
        m_LanguageList = [
            .. section.Elements().Select(static language => new tagLanguage(language.Name.LocalName, language.Value)),
        ];
}
