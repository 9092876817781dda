/*
 * Wraps data or a message in an object with ret, msg and data; both kinds end in Write, so they
 * share one set of options.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Dorvane.LocalHall.Web;

/// <summary>Writes the web site's JSON replies.</summary>
internal static class SiteAnswer
{
    private static readonly JsonSerializerOptions m_Readable = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static string Success(object data) =>
        Write(new
        {
            ret = "success",
            msg = "",
            data,
        });

    /// <param name="msg">Text that the player sees.</param>
    public static string Fail(string msg) =>
        Write(new
        {
            ret = "fail",
            msg,
            data = Array.Empty<object>(),
        });

    public static string Write(object answer) => JsonSerializer.Serialize(answer, m_Readable);
}
