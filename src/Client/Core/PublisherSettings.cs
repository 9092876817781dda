using System.Reflection;

namespace Dorvane.Client.Core;

/// <summary>What the publisher gave this build: see the project file.</summary>
public static class PublisherSettings
{
    /// <summary>The shipped tables are locked with these.</summary>
    public static string AssetKey { get; } = Text(nameof(AssetKey));

    public static string AssetVector { get; } = Text(nameof(AssetVector));

    /// <summary>One for each of a password's three digests.</summary>
    public static IReadOnlyList<string> PasswordSuffixes { get; } = Texts(nameof(PasswordSuffixes));

    /// <summary>One goes before a name, one behind it.</summary>
    public static IReadOnlyList<string> FacebookSalts { get; } = Texts(nameof(FacebookSalts));

    public static string DevelopmentOpenID { get; } = Text(nameof(DevelopmentOpenID));

    /// <summary>With it clients ask the web site what a player has bought.</summary>
    public static string StatisticsToken { get; } = Text(nameof(StatisticsToken));

    private static string[] Texts(string name) => Text(name).Split(',');

    private static string Text(string name) =>
        typeof(PublisherSettings).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(setting => setting.Key == name).Value!;
}
