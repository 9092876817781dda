/*
 * Gives the widget tests a stage that uses the repository's own assets, and opens XML layouts on
 * it. Assets is made once and shared by the stages. Open lets the caller prepare the reader,
 * copies what it read under the stage's windows and steps once, so the returned window has already
 * been through a frame.
 */
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Tests;

/// <summary>The project's real fonts and widget styles, for tests.</summary>
internal static class Look
{
    public static readonly IAssets Assets = new FolderAssets(Path.Combine(Root(), "assets"));

    public static TestStage NewStage()
    {
        var stage = new TestStage(Assets);
        stage.Stage.Failed += fault => throw new InvalidOperationException("A widget failed.", fault);
        return stage;
    }

    /// <summary>Opens a layout from XML text in the test.</summary>
    public static Node Open(this TestStage test, string xml, Action<LayoutReader>? prepare = null)
    {
        var reader = new LayoutReader(test.Stage);
        prepare?.Invoke(reader);
        var window = reader
            .Read(new MemoryStream(System.Text.Encoding.UTF8.GetBytes(xml)), "test.xml")
            .CopyUnder(test.Stage.Windows);
        test.Step();
        return window;
    }

    private static string Root()
    {
        var folder = AppContext.BaseDirectory;
        // GetDirectoryName returns null once the root of the drive has been passed, which ends the
        // search with the exception.
        while (!File.Exists(Path.Combine(folder, "Dorvane.slnx")))
            folder = Path.GetDirectoryName(folder)
                ?? throw new DirectoryNotFoundException("The tests run outside the repository.");
        return folder;
    }
}
