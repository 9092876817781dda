using System.Net;

namespace Dorvane.LocalHall.Web;

/// <summary>A request to the web site: its path, its query values, and the sender's address.</summary>
public sealed record Question(string Path, IReadOnlyDictionary<string, string> Values, IPAddress From)
{
    /// <summary>
    /// The site's address as the client has reached it, such as "http://127.0.0.1:8080". Links to other files of the
    /// site begin with it.
    /// </summary>
    public string Site { get; init; } = "";

    /// <summary>
    /// Whether to answer in English. Players of all other languages get Chinese, as they do in the game.
    /// </summary>
    public bool IsEnglish => this["lang"] == "English";

    /// <summary>A value of the query; empty if it is missing.</summary>
    public string this[string name] => Values.GetValueOrDefault(name, "");
}
