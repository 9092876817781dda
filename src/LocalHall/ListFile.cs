using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Dorvane.LocalHall;

/// <summary>Lists of players, as clients download them.</summary>
internal static class ListFile
{
    /// <summary>Whatever the names hold: one that no file can take would end the list for everybody.</summary>
    public static byte[] Write(XElement list)
    {
        foreach (var value in list.Descendants().Attributes())
            value.Value = Clean(value.Value);
        return Encoding.UTF8.GetBytes(list.ToString());
    }

    /// <summary>A text as it comes out of such a file.</summary>
    public static string Clean(string text) =>
        string.Concat(text.EnumerateRunes().Where(static letter => !letter.IsBmp || XmlConvert.IsXmlChar((char)letter.Value)));
}
