namespace Dorvane.Client.Tests.App;

public class LocalFileTests : IDisposable
{
    private readonly TestClient m_Client = new();

    private static RuntimeInfo Files => RuntimeInfo.Instance;

    public LocalFileTests() => m_Client.Step();

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_file_is_replaced_as_a_whole_and_an_empty_one_reads_as_none()
    {
        Files.SaveLocalFile("a.dat", [1, 2, 3]);
        Files.SaveLocalFile("a.dat", [4]);
        Assert.Equal([4], Files.GetLocalFile("a.dat"));
        Files.SaveLocalFile("a.dat", []);
        Assert.Null(Files.GetLocalFile("a.dat"));
        Assert.Null(Files.GetLocalFile("b.dat"));
    }

    [Fact]
    public void A_write_that_fails_leaves_the_old_file()
    {
        Files.SaveLocalFile("a.dat", [1, 2, 3]);
        // A folder with the name of the temporary file makes the write fail, as a full disk would.
        Directory.CreateDirectory(Files.GetLocalPath("a.dat.new"));
        Assert.False(Files.SaveLocalFile("a.dat", [4]));
        Assert.Equal([1, 2, 3], Files.GetLocalFile("a.dat"));
        Assert.True(Files.HasUnsaved);
    }

    [Fact]
    public void A_file_that_cannot_be_read_counts_as_none_and_moves_aside_for_the_next_one()
    {
        // A folder with the name of the file can't be read, like a file that belongs to another user.
        var path = Files.GetLocalPath("a.dat");
        Directory.CreateDirectory(path);
        Assert.Null(Files.GetLocalFile("a.dat"));
        Assert.False(Path.Exists(path + ".broken"));

        Assert.True(Files.SaveLocalFile("a.dat", [4]));
        Assert.Equal([4], Files.GetLocalFile("a.dat"));
        Assert.True(Path.Exists(path + ".broken"));
    }

    [Fact]
    public void Nobody_else_may_look_into_a_new_folder_nor_into_those_on_the_way_to_it()
    {
        if (OperatingSystem.IsWindows())
            return;
        var usual = Path.Combine(Files.LocalDir, "usual");
        var inner = Path.Combine(Files.LocalDir, "usual", "hall");
        LocalFile.MakeFolder(inner);
        foreach (var folder in (string[])[usual, inner])
            Assert.Equal(
                UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute,
                File.GetUnixFileMode(folder)
            );

        // A folder that existed before may be open to everybody, so the file itself must not be.
        Files.SaveLocalFile("a.dat", [1]);
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Files.GetLocalPath("a.dat")));
    }
}
