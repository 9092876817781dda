/*
 * Opens one window or scene per test in a client of its own, saves its picture and then looks for
 * missing images, texts that don't fit, logged exceptions and an almost empty picture. The derived
 * classes supply the language and, through their names, the share of the list they draw. The list
 * joins the windows from WindowLayoutTests with the scenes that the samples register.
 */
using Dorvane.Client.Tests;
using Dorvane.Desktop.Drawing;
using Dorvane.Desktop.Tests.Samples;
using Dorvane.Engine.Widgets;

namespace Dorvane.Desktop.Tests;

/// <summary>
/// Draws every window with sample data into "artifacts/pictures". Test classes run in parallel, so there are several
/// for each language, and each draws a part of the windows.
/// </summary>
/// <typeparam name="T">The derived class itself. The last letter of its name, from A to D, determines which windows it
/// draws.</typeparam>
public abstract class WindowPicturesTests<T>(string language)
{
    /// <summary>
    /// Must equal the number of classes per language, or some windows would be drawn by none of
    /// them.
    /// </summary>
    private const int Shares = 4;

    /// <summary>
    /// Each derived class has its own copy of this field, as the base is generic. That does no
    /// harm, since CreateDirectory accepts a folder that exists.
    /// </summary>
    private static readonly string m_Folder = Directory
        .CreateDirectory(Path.Combine(TestClient.Artifacts, "pictures"))
        .FullName;

    /// <summary>
    /// A window's place in the joined list, modulo 4, must match the letter: a class that ends in B
    /// has 'B' - 'A' = 1 and draws numbers 1, 5, 9 and so on. The lists of all four classes need
    /// the same order for this to cover each entry once.
    /// </summary>
    public static TheoryData<string> Windows =>
        [
            .. WindowLayoutTests
                .All.Where(type => type.IsSubclassOf(typeof(BaseWnd)))
                .Select(type => type.Name)
                .Concat(Sample.Scenes.Keys)
                .Where((_, number) => number % Shares == typeof(T).Name[^1] - 'A'),
        ];

    [PictureTheory, MemberData(nameof(Windows))]
    public void A_window_shows_all_it_says(string name)
    {
        using var client = new TestClient(language: language).ToLogOn();
        // A scene goes before a window of the same name. For windows, Single throws if two types
        // share a name.
        if (Sample.Scenes.TryGetValue(name, out var scene))
            scene();
        else
            Sample.Open(WindowLayoutTests.All.Single(type => type.Name == name));
        client.Player.Step(0.6f);

        using var picture = Offscreen.Draw(client.Stage);
        // The picture is saved before the checks, so it is there to look at when one of them
        // fails.
        Screenshot.Save(picture, Path.Combine(m_Folder, $"{name}-{language}.png"));
        Assert.Empty(client.Stage.Gallery.Unknown);
        // Besides texts that are too long, this finds a backslash followed by an n, which stands
        // in the text as two characters instead of breaking the line.
        Assert.Empty(
            client
                .Stage.Windows.All<Label>()
                .Where(label => label.Node.Visible && (label.Overflows || label.Text.Contains("\\n")))
                .Select(label => $"{label.Node.Path}: {label.Text}")
        );
        // An exception that the client catches and logs doesn't end the test by itself, so the
        // host's lines are searched for it.
        Assert.DoesNotContain(client.Host.Lines, line => line.Contains("Exception"));
        // Looks at every 997th pixel and wants at least nine different colours among them.
        Assert.True(
            picture.Pixels.Where(static (_, i) => i % 997 == 0).Distinct().Count() > 8,
            "The picture shows next to nothing."
        );
    }
}

/// <summary>
/// Each class passes itself as T, because the base reads the letter from T's name and not from the
/// running object.
/// </summary>
public sealed class ChineseWindowsA() : WindowPicturesTests<ChineseWindowsA>("ChineseSimplified");

public sealed class ChineseWindowsB() : WindowPicturesTests<ChineseWindowsB>("ChineseSimplified");

public sealed class ChineseWindowsC() : WindowPicturesTests<ChineseWindowsC>("ChineseSimplified");

public sealed class ChineseWindowsD() : WindowPicturesTests<ChineseWindowsD>("ChineseSimplified");

public sealed class EnglishWindowsA() : WindowPicturesTests<EnglishWindowsA>("English");

public sealed class EnglishWindowsB() : WindowPicturesTests<EnglishWindowsB>("English");

public sealed class EnglishWindowsC() : WindowPicturesTests<EnglishWindowsC>("English");

public sealed class EnglishWindowsD() : WindowPicturesTests<EnglishWindowsD>("English");
