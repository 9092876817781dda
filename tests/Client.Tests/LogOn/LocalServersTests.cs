using System.Text;
using Dorvane.Client.LogOn;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Net;
using Dorvane.LocalHall;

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
        using var second = new LocalServers(new NetHost { Assets = assets }, home);
        await second.Ready;
        Assert.Null(second.Hall);

        using var trip = new Journey();
        Journey.PointTo(first.Hall!);
        ServerRoad.Instance.Opening = second.Open;
        await trip.EnterAsGuest();
        var me = PlayerRole.Instance.RoleMe;
        await first.Hall!.Do(() => first.Hall.Accounts.Find(me.GetUserID())!.Role.dwGlobeNum = 54_321);

        first.Dispose();
        await trip.Until(() => trip.IsAtLogOn || me.GetGlobel() == 54_321, "the way back");
        Assert.True(trip.IsInLobby);
        await second.Hall!.Do(() => Assert.NotNull(second.Hall.Entrance.SessionOf(me.GetUserID())));
        Directory.Delete(home, recursive: true);
    }

    // Two robots play side by side, and a person beside them.
    [Fact]
    public void Servers_apart_tell_their_clients_where_they_are()
    {
        var assets = OnPorts(Random.Shared.Next(20_000, 30_000));
        using var one = new LocalServers(new NetHost { Assets = assets }, "", isApart: true);
        using var other = new LocalServers(new NetHost { Assets = assets }, "", isApart: true);
        foreach (var servers in (LocalServers[])[one, other])
        {
            using var file = new StreamReader(servers.Assets.Open("InnerRes/Version.xml")!);
            Assert.Contains($"port=\"{servers.Hall!.LogOnPort}\"", file.ReadToEnd());
        }
        Assert.NotEqual(one.DownloadPort, other.DownloadPort);
    }

    /// <summary>Nobody who plays on this machine meanwhile is disturbed.</summary>
    private static MoreAssets OnPorts(int port)
    {
        using var file = new StreamReader(TestClient.Assets.Open("InnerRes/Version.xml")!);
        var text = file.ReadToEnd().Replace("14040", $"{port}").Replace("14080", $"{port + 2}").Replace("14046", $"{port + 3}");
        return new(TestClient.Assets, new() { ["InnerRes/Version.xml"] = Encoding.UTF8.GetBytes(text) });
    }
}
