using System.Text.Encodings.Web;
using System.Text.Json;

namespace Dorvane.LocalHall.Web;

/// <summary>How the web site says most things.</summary>
internal static class SiteAnswer
{
    private static readonly JsonSerializerOptions m_Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Success(object data) => Write(new { ret = "success", msg = "", data });

    /// <param name="msg">For the player.</param>
    public static string Fail(string msg) => Write(new { ret = "fail", msg, data = Array.Empty<object>() });

    public static string Write(object answer) => JsonSerializer.Serialize(answer, m_Readable);
}
