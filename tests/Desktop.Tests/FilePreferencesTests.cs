/*
 * Tests how preferences are kept in a JSON file, including failed writes and unreadable content.
 * Each test has its own temporary folder, and calls Open again whenever it wants to see what is
 * really on the disk instead of what an instance remembers.
 */
using Dorvane.Engine.Headless;

namespace Dorvane.Desktop.Tests;

public sealed class FilePreferencesTests : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory("dorvane-preferences-").FullName;
    private readonly RunningClient m_Client = new(new HeadlessHost());

    /// <summary>
    /// Hides the class of the same name, which is why the tests write System.IO.File in full.
    /// </summary>
    private string File => Path.Combine(m_Folder, "preferences.json");

    public void Dispose()
    {
        m_Client.Dispose();
        Directory.Delete(m_Folder, recursive: true);
    }

    [Fact]
    public void Two_windows_keep_each_others_choices()
    {
        var first = Open();
        var second = Open();
        // Both instances were opened before anything was written, so each Set must keep what the
        // other has stored since then.
        first.Set("language", "English");
        second.Set("nation", "FR");
        first.Set("game", "7");
        second.Set("language", null);
        Assert.Equal((null, "FR", "7"), (Open().Get("language"), Open().Get("nation"), Open().Get("game")));
        Assert.False(Open().IsLost);
    }

    [Fact]
    public void A_choice_that_could_not_be_kept_holds_for_this_run_and_is_kept_with_the_next()
    {
        var preferences = Open();
        // A folder of this name keeps the new file from being written, as a full disk would.
        Directory.CreateDirectory(File + ".new");
        Assert.False(preferences.Set("language", "English"));
        Assert.Equal("English", preferences.Get("language"));
        Assert.Null(Open().Get("language"));

        Directory.Delete(File + ".new");
        Assert.True(preferences.Set("nation", "FR"));
        Assert.Equal("English", Open().Get("language"));
    }

    [Theory]
    [InlineData("{\"language\": \"Eng")]
    [InlineData("[1, 2]")]
    [InlineData("{\"language\": 7}")]
    [InlineData("\0\0\0\0")]
    [InlineData(null)]
    public void What_cannot_be_read_is_put_aside_for_new_choices(string? spoiled)
    {
        // With null, a folder takes the place of the file. The check below uses Path.Exists
        // because File.Exists is false for folders.
        if (spoiled is null)
            Directory.CreateDirectory(File);
        else
            System.IO.File.WriteAllText(File, spoiled);

        var preferences = Open();
        Assert.True(preferences.IsLost);
        Assert.True(preferences.Set("language", "English"));
        Assert.True(Path.Exists(File + ".broken"));
        Assert.Equal("English", Open().Get("language"));
    }

    [Fact]
    public void What_was_put_aside_before_stays()
    {
        foreach (var spoiled in (string[])["first", "second"])
        {
            System.IO.File.WriteAllText(File, spoiled);
            // In the second round ".broken" is already taken, so the spoiled file has to move to
            // ".broken2".
            Assert.True(Open().Set("language", "English"));
        }
        Assert.Equal(
            ("first", "second"),
            (System.IO.File.ReadAllText(File + ".broken"), System.IO.File.ReadAllText(File + ".broken2"))
        );
    }

    private FilePreferences Open() => new(m_Folder, static _ => { });
}
