using Dorvane.Client.Tests;
using Dorvane.Desktop.Drawing;
using Dorvane.Desktop.Tests.Samples;
using Dorvane.Engine.Widgets;
using SkiaSharp;

namespace Dorvane.Desktop.Tests;

/// <summary>Draws every window with sample data into "artifacts/pictures". The languages have a class each, so that they are drawn side by side.</summary>
public abstract class WindowPicturesTests(string language)
{
    private static readonly string m_Folder = Directory.CreateDirectory(Path.Combine(TestClient.Artifacts, "pictures")).FullName;

    public static TheoryData<string> Windows => [.. WindowLayoutTests.All.Where(type => type.IsSubclassOf(typeof(BaseWnd))).Select(type => type.Name), .. Sample.Scenes.Keys];

    [PictureTheory, MemberData(nameof(Windows))]
    public void A_window_shows_all_it_says(string name)
    {
        using var client = new TestClient(language: language).ToLogOn();
        if (Sample.Scenes.TryGetValue(name, out var scene))
            scene();
        else
            Sample.Open(WindowLayoutTests.All.Single(type => type.Name == name));
        client.Player.Step(0.6f);

        var file = Path.Combine(m_Folder, $"{name}-{language}.png");
        Offscreen.Save(client.Stage, file);
        Assert.Empty(client.Stage.Gallery.Unknown);
        Assert.Empty(client.Stage.Windows.All<Label>().Where(label => label.Node.Visible && (label.Overflows || label.Text.Contains("\\n"))).Select(label => $"{label.Node.Path}: {label.Text}"));
        Assert.DoesNotContain(client.Host.Lines, line => line.Contains("Exception"));
        Assert.True(ShowsSomething(file), file + " shows next to nothing.");
    }

    private static bool ShowsSomething(string file)
    {
        using var picture = SKBitmap.Decode(file);
        return picture.Pixels.Where((_, i) => i % 997 == 0).Distinct().Count() > 8;
    }
}

public sealed class ChineseWindowPicturesTests() : WindowPicturesTests("ChineseSimplified");

public sealed class EnglishWindowPicturesTests() : WindowPicturesTests("English");
