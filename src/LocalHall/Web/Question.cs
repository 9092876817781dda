using System.Net;
using Dorvane.Client.Config;

namespace Dorvane.LocalHall.Web;

/// <summary>What somebody asks of the web site.</summary>
public sealed record Question(string Path, IReadOnlyDictionary<string, string> Values, IPAddress From)
{
    /// <summary>Empty for what he did not say.</summary>
    public string this[string name] => Values.GetValueOrDefault(name, "");
}
