using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Dorvane.LocalHall;

/// <summary>Writes lists of players, such as rankings, as XML files for download.</summary>
internal static class ListFile
{
    /// <summary>
    /// Writes a list. Characters that XML can't hold are removed: a single one, in one player's name, would make the
    /// whole file unreadable.
    /// </summary>
    public static byte[] Write(XElement list)
    {
        foreach (var value in list.Descendants().Attributes())
            value.Value = Clean(value.Value);
        return Encoding.UTF8.GetBytes(list.ToString());
    }

    /// <summary>Removes all characters that XML can't hold.</summary>
    public static string Clean(string text)
    {
        return string.Concat(text.EnumerateRunes().Where(IsAllowed));

        static bool IsAllowed(Rune letter) => !letter.IsBmp || XmlConvert.IsXmlChar((char)letter.Value);
    }
}
