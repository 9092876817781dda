using System.Diagnostics.CodeAnalysis;

namespace Dorvane.Engine.Hosting;

/// <summary>
/// Checks web addresses. Some come from servers, so the client only opens absolute http and https addresses.
/// </summary>
public static class WebAddress
{
    public static bool TryRead(string? text, [NotNullWhen(true)] out Uri? address) =>
        Uri.TryCreate(text, UriKind.Absolute, out address)
        && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps);
}
