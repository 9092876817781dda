using System.Diagnostics.CodeAnalysis;

namespace Dorvane.Engine.Hosting;

/// <summary>Addresses come from servers too: only absolute http and https ones are ever opened.</summary>
public static class WebAddress
{
    public static bool TryRead(string? text, [NotNullWhen(true)] out Uri? address) =>
        Uri.TryCreate(text, UriKind.Absolute, out address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps);
}
