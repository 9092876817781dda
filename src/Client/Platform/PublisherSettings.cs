/*
 * Looks up the settings once in the assembly's metadata attributes, with each property's own name
 * as the key, so renaming a property means renaming its key too.
 */
using System.Reflection;

namespace Dorvane.Client.Platform;

/// <summary>What the publisher gave this build: see the project file.</summary>
public static class PublisherSettings
{
    /// <summary>One for each of a password's three digests.</summary>
    public static IReadOnlyList<string> PasswordSuffixes { get; } = Texts(nameof(PasswordSuffixes));

    public static (string Before, string Behind) FacebookSalts { get; } = Pair(nameof(FacebookSalts));

    public static (string Before, string Behind) GoogleSalts { get; } = Pair(nameof(GoogleSalts));

    public static string DevelopmentOpenID { get; } = Text(nameof(DevelopmentOpenID));

    /// <summary>
    /// "a,b" gives ("a", "b"); a value without a comma throws.
    /// </summary>
    private static (string Before, string Behind) Pair(string name) => (Texts(name)[0], Texts(name)[1]);

    private static string[] Texts(string name) => Text(name).Split(',');

    /// <summary>
    /// Single throws if the key is missing or occurs twice; static initialization then fails, and
    /// no setting can be read.
    /// </summary>
    private static string Text(string name) =>
        typeof(PublisherSettings).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(setting => setting.Key == name).Value!;
}
