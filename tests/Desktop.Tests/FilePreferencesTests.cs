namespace Dorvane.Desktop.Tests;

public sealed class FilePreferencesTests : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory("dorvane-preferences-").FullName;

    private string File => Path.Combine(m_Folder, "preferences.json");

    public void Dispose() => Directory.Delete(m_Folder, recursive: true);

    [Fact]
    public void A_choice_is_there_again_but_one_that_could_not_be_kept_never_counts()
    {
        new FilePreferences(File).Set("language", "English");
        var preferences = new FilePreferences(File);
        Assert.Equal("English", preferences.Get("language"));
        Assert.False(preferences.IsLost);

        // A folder in the file's place: as good as a full disk.
        System.IO.File.Delete(File);
        Directory.CreateDirectory(File);
        Assert.ThrowsAny<Exception>(() => preferences.Set("language", "Klingon"));
        Assert.Equal("English", preferences.Get("language"));
    }

    [Theory, InlineData("{\"language\": \"Eng"), InlineData("[1, 2]"), InlineData("{\"language\": 7}"), InlineData("\0\0\0\0"), InlineData(null)]
    public void What_cannot_be_read_is_put_aside_and_new_choices_are_kept(string? spoiled)
    {
        if (spoiled is null)
            Directory.CreateDirectory(File);
        else
            System.IO.File.WriteAllText(File, spoiled);

        var preferences = new FilePreferences(File);
        Assert.True(preferences.IsLost);
        Assert.True(Path.Exists(File + ".broken"));
        preferences.Set("language", "English");
        Assert.Equal("English", new FilePreferences(File).Get("language"));
    }
}
