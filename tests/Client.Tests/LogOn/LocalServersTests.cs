/*
 * Tests how several clients on one machine share a single hall, and what its servers hand out. The
 * first LocalServers to use a home folder runs the hall, and another one with the same home and
 * ports goes without until the first closes. Ready completes once this is settled, so it has to be
 * awaited before Hall is read. Servers that are apart each run a hall of their own, on separate
 * ports. The tests use temporary homes and mostly random ports, to keep clear of a real game.
 */
using System.Net.Sockets;
using System.Text;
using Dorvane.Client.LogOn;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Net;
using Dorvane.LocalHall;
using Microsoft.Data.Sqlite;

namespace Dorvane.Client.Tests.LogOn;

public class LocalServersTests
{
    [Fact]
    public async Task Who_plays_in_a_second_window_goes_on_when_the_first_one_closes_that_had_the_hall()
    {
        var home = Directory.CreateTempSubdirectory("dorvane-home-").FullName;
        var assets = OnPorts(Random.Shared.Next(20_000, 30_000));
        using var first = new LocalServers(new NetHost { Assets = assets }, home);
        await first.Ready;
        // Created only after the first is ready, so it is certain which of the two has the hall.
        using var second = new LocalServers(new NetHost { Assets = assets }, home);
        await second.Ready;
        Assert.Null(second.Hall);

        using var trip = new Journey();
        Journey.PointTo(first.Hall!);
        // The client plays in the first window's hall but belongs to the second window. When the
        // link is lost, its connector can use this to have the second window open the hall.
        ServerConnector.Instance.Opening = second.Open;
        await trip.EnterAsGuest();
        var me = PlayerRole.Instance.RoleMe;
        // The amount is changed only inside the first hall. If the client shows it later, the
        // second hall must have read it from the shared book.
        await first.Hall!.Do(() => first.Hall.Accounts.Find(me.GetUserID())!.Role.dwGlobeNum = 54_321);

        first.Dispose();
        // Arriving at the log-on screen also ends the wait, so that a failure shows at once in the
        // next line instead of after a timeout.
        await trip.Until(() => trip.IsAtLogOn || me.GetGlobel() == 54_321, "the way back");
        Assert.True(trip.IsInLobby);
        await second.Hall!.Do(() => Assert.NotNull(second.Hall.Entrance.SessionOf(me.GetUserID())));
        Directory.Delete(home, recursive: true);
    }

    /// <summary>
    /// Only one of the two clients runs the hall, and both request their settings from its web site at once.
    /// </summary>
    [Fact]
    public async Task Two_windows_that_open_at_once_both_find_the_site()
    {
        var home = Directory.CreateTempSubdirectory("dorvane-home-").FullName;
        var port = Random.Shared.Next(20_000, 30_000);
        var assets = OnPorts(port);
        // Neither is awaited before the other is created, so the two really compete for the hall.
        using (var first = new LocalServers(new NetHost { Assets = assets }, home))
        using (var second = new LocalServers(new NetHost { Assets = assets }, home))
        {
            using var web = new HttpClient();
            await Task.WhenAll(FindSite(first), FindSite(second));

            async Task FindSite(LocalServers window)
            {
                await window.Ready;
                // The web site is on the second port after the base, as OnPorts lays them out.
                // Ready must not complete before the site answers, even in the window that doesn't
                // run it.
                var answer = await web.GetStringAsync($"http://127.0.0.1:{port + 2}/api/normal/getip");
                Assert.Equal("127.0.0.1", answer);
            }
        }
        Directory.Delete(home, recursive: true);
    }

    /// <summary>Such as a backup program or a database viewer.</summary>
    [Fact]
    public async Task A_program_that_has_the_book_open_for_a_moment_keeps_nobody_out()
    {
        var home = Directory.CreateTempSubdirectory("dorvane-home-").FullName;
        var folder = Directory.CreateDirectory(Path.Combine(home, "server")).FullName;
        // Without pooling, Close really closes the file. A pooled connection could stay open and
        // keep its hold on the book.
        using var viewer = new SqliteConnection($"Data Source={Path.Combine(folder, "book.db")};Pooling=False");
        viewer.Open();
        using (var hold = viewer.CreateCommand())
        {
            // Keeps other connections out of the database until the transaction ends, which here
            // happens when the viewer closes.
            hold.CommandText = "BEGIN EXCLUSIVE";
            hold.ExecuteNonQuery();
        }
        var host = new NetHost { Assets = OnPorts(Random.Shared.Next(20_000, 30_000)) };
        using (var servers = new LocalServers(host, home))
        {
            // The book may only be released after the servers have run into the lock, or the test
            // would prove nothing. The second condition ends the loop if they finish without
            // noticing it.
            while (!servers.IsBookHeld && !servers.Ready.IsCompleted)
                await Task.Delay(10);
            viewer.Close();
            await servers.Ready;
            Assert.NotNull(servers.Hall);
        }
        Directory.Delete(home, recursive: true);
    }

    // Two automatic clients run side by side, while somebody plays on the same machine.
    [Fact]
    public void Servers_apart_tell_their_clients_where_they_are()
    {
        var assets = OnPorts(Random.Shared.Next(20_000, 30_000));
        // Both get the same assets and so the same wish for ports, but being apart they have to
        // settle on different ones. The clients learn the result from the version file in the
        // servers' own Assets.
        using var one = new LocalServers(new NetHost { Assets = assets }, "", isApart: true);
        using var other = new LocalServers(new NetHost { Assets = assets }, "", isApart: true);
        foreach (var servers in (LocalServers[])[one, other])
        {
            using var file = new StreamReader(servers.Assets.Open("InnerRes/Version.xml")!);
            Assert.Contains($"port=\"{servers.Hall!.LogOnPort}\"", file.ReadToEnd());
        }
        Assert.NotEqual(one.DownloadPort, other.DownloadPort);
    }

    /// <summary>The database contains the names, phone numbers and keys of all players.</summary>
    [Fact]
    public async Task What_is_published_can_be_fetched_but_nobody_fetches_the_halls_book()
    {
        var home = Directory.CreateTempSubdirectory("dorvane-home-").FullName;
        foreach (var folder in (string[])["server", "published"])
        {
            // Both folders get an inner folder of the same name, holding a file called after the
            // outer one. The content of an answer thus tells which folder it came from.
            var inner = Directory.CreateDirectory(Path.Combine(home, folder, "fishpublish")).FullName;
            File.WriteAllText(Path.Combine(inner, $"{folder}.txt"), folder);
        }
        File.WriteAllText(Path.Combine(home, "server", "book.db"), "secret");
        using var servers = new LocalServers(new NetHost { Assets = TestClient.Assets }, home, isApart: true);
        // Checked first, because the nulls below mean something only if a permitted file does
        // arrive.
        Assert.Equal("published", await Fetch("fishpublish/published.txt"));
        string[] secrets =
        [
            "book.db",
            "server/book.db",
            "fishpublish/server.txt",
            "fishpublish/../book.db",
            "fishpublish/../../server/book.db",
        ];
        foreach (var path in secrets)
            Assert.Null(await Fetch(path));
        Directory.Delete(home, recursive: true);

        // Sends the request by hand, because the client never asks for a path outside the published folder.
        async Task<string?> Fetch(string path)
        {
            using var link = new TcpClient("127.0.0.1", servers.DownloadPort);
            byte[] name = [.. Encoding.ASCII.GetBytes(path), 0];
            // The first length covers the whole request, and the second what follows the first
            // four bytes of the file part. For "book.db" the name takes 8 bytes with its closing
            // zero, which gives 4 + 12 + 8 = 24 and 8 + 8 = 16. Each length is a single byte, so
            // paths have to stay short.
            byte[] command = [(byte)(16 + name.Length), 0, 3, 36];
            byte[] file = [(byte)(8 + name.Length), 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, .. name];
            await link.GetStream().WriteAsync((byte[])[.. command, .. file]);
            var answer = new MemoryStream();
            // Reads until the server closes the connection. Closing it without sending a byte is
            // the refusal, which becomes null below.
            await link.GetStream().CopyToAsync(answer);
            // Skips the first 8 bytes: the number of files, and the size of this one.
            return answer.Length == 0 ? null : Encoding.ASCII.GetString(answer.ToArray()[8..]);
        }
    }

    /// <summary>
    /// Assets that make the servers use other ports than usual, so that the test doesn't disturb a game on the same
    /// machine.
    /// </summary>
    private static MoreAssets OnPorts(int port)
    {
        using var file = new StreamReader(TestClient.Assets.Open("InnerRes/Version.xml")!);
        var text = file.ReadToEnd()
            .Replace("14040", $"{port}")
            .Replace("14080", $"{port + 2}")
            .Replace("14046", $"{port + 3}");
        return new(TestClient.Assets, new() { ["InnerRes/Version.xml"] = Encoding.UTF8.GetBytes(text) });
    }
}
