using System.Net;

namespace Dorvane.LocalHall.Web;

/// <summary>What somebody asks of the web site.</summary>
public sealed record Question(string Path, IReadOnlyDictionary<string, string> Values, IPAddress From)
{
    /// <summary>By which address he has reached the site: other things lie below it.</summary>
    public string Site { get; init; } = "";

    /// <summary>Who plays in a language that there is no text for sees the game in Chinese: the site speaks as the game does.</summary>
    public bool IsEnglish => this["lang"] == "English";

    /// <summary>Empty for what he did not say.</summary>
    public string this[string name] => Values.GetValueOrDefault(name, "");
}
