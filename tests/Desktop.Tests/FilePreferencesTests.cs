namespace Dorvane.Desktop.Tests;

public class FilePreferencesTests
{
    [Fact]
    public void A_choice_is_there_again_but_one_that_could_not_be_kept_never_counts()
    {
        var folder = Directory.CreateTempSubdirectory("dorvane-preferences-").FullName;
        var file = Path.Combine(folder, "preferences.json");
        new FilePreferences(file).Set("language", "English");
        var preferences = new FilePreferences(file);
        Assert.Equal("English", preferences.Get("language"));

        // A folder in the file's place: as good as a full disk.
        File.Delete(file);
        Directory.CreateDirectory(file);
        Assert.ThrowsAny<Exception>(() => preferences.Set("language", "Klingon"));
        Assert.Equal("English", preferences.Get("language"));
        Directory.Delete(folder, recursive: true);
    }
}
