using System.Text;

namespace Dorvane.Client.Core;

/// <summary>Base64 of UTF-8 texts. A text that can't be decoded is returned unchanged.</summary>
public static class Base64
{
    public static string EncodeBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    public static string DecodeBase64(string text)
    {
        try
        {
            return Encoding.UTF8.GetString(Convert.FromBase64String(text));
        }
        catch (FormatException)
        {
            return text;
        }
    }
}
