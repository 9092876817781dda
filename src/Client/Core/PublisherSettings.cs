using System.Reflection;

namespace Dorvane.Client.Core;

/// <summary>Settings that the publisher chose for this build. They are set in the project file.</summary>
public static class PublisherSettings
{
    /// <summary>
    /// The key with which the shipped game tables are encrypted; AssetVector is the initialization vector.
    /// </summary>
    public static string AssetKey { get; } = Text(nameof(AssetKey));

    public static string AssetVector { get; } = Text(nameof(AssetVector));

    /// <summary>Texts that are appended to a password before it is hashed, one for each of its three digests.</summary>
    public static IReadOnlyList<string> PasswordSuffixes { get; } = Texts(nameof(PasswordSuffixes));

    /// <summary>Two texts that are put before and after a Facebook user's ID before it is hashed.</summary>
    public static IReadOnlyList<string> FacebookSalts { get; } = Texts(nameof(FacebookSalts));

    public static string DevelopmentOpenID { get; } = Text(nameof(DevelopmentOpenID));

    /// <summary>The token with which clients ask the web site what a player has bought.</summary>
    public static string StatisticsToken { get; } = Text(nameof(StatisticsToken));

    private static string[] Texts(string name) => Text(name).Split(',');

    private static string Text(string name)
    {
        var settings = typeof(PublisherSettings).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>();
        return settings.Single(setting => setting.Key == name).Value!;
    }
}
