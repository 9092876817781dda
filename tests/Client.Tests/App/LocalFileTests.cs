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
        // A folder in the way of the fresh file stands for a full disk.
        Directory.CreateDirectory(Files.GetLocalPath("a.dat.new"));
        Assert.ThrowsAny<Exception>(() => Files.SaveLocalFile("a.dat", [4]));
        Assert.Equal([1, 2, 3], Files.GetLocalFile("a.dat"));
    }
}
