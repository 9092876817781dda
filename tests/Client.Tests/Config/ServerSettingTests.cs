/*
 * Checks how ServerSetting chooses a log-on server, where it looks up a switch or text and what it
 * falls back on, and which features it shows without any settings. Another test makes sure that
 * ServerVersionFile refuses deeply nested XML. Each test case gets a new ServerSetting, so nothing
 * set in one carries over to the next.
 */
using System.Text.Json.Nodes;
using System.Xml;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

public class ServerSettingTests : IDisposable
{
    private readonly TestClient m_Client = new();
    private readonly ServerSetting m_Setting = new();

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Log_on_servers_take_turns_until_all_have_failed()
    {
        Assert.Null(m_Setting.GetLogonServer());

        m_Setting.ServerList = [new() { IP = "a" }, new() { IP = "b" }, new() { IP = "c" }];
        m_Setting.ConnectServerIdx = 1;
        // The search starts after the current index: from 1 it goes to 2, wraps to 0 and ends at
        // 1. A fourth call, when all have had their turn, must still return a server.
        Assert.Equal(["c", "a", "b"], Enumerable.Range(0, 3).Select(_ => m_Setting.GetLogonServer()!.IP));
        Assert.NotNull(m_Setting.GetLogonServer());

        // A server that let a player in may be chosen again.
        m_Setting.ConnectServerIdx = 3;
        m_Setting.SetLogonServerState(true);
        // Index 3 is already past the last of the three servers, so the choice has to wrap to the
        // first.
        Assert.Equal("a", m_Setting.GetLogonServer()!.IP);
    }

    [Fact]
    public void A_games_own_settings_go_before_those_of_all_and_only_1_switches_on()
    {
        m_Setting.ServerConfig = JsonNode
            .Parse("""{ "guest": 1, "sort": "4,0", "taunt": "true", "link": null }""")!
            .AsObject();
        m_Setting.gameConfig = JsonNode.Parse("""{ "guest": "0" }""")!.AsObject();
        // The game's "0" wins over the common 1 and over the default. The default counts only for
        // a missing key: "true" is not 1 and gives false, and a null text gives an empty one.
        Assert.False(m_Setting.ReadServerConfig("guest", true));
        Assert.False(m_Setting.ReadServerConfig("taunt", true));
        Assert.True(m_Setting.ReadServerConfig("h5games", true));
        Assert.Equal("4,0", m_Setting.ReadServerConfig("sort", ""));
        Assert.Equal("", m_Setting.ReadServerConfig("link", "x"));
        Assert.Equal("here", m_Setting.ReadServerConfig("none", "here"));
    }

    /// <summary>
    /// An attacker who answers in place of the server must not be able to block the client for hours.
    /// </summary>
    [Fact]
    public void A_version_file_that_never_ends_its_elements_is_refused_at_once() =>
        Assert.Throws<XmlException>(() =>
            new ServerVersionFile([.. Enumerable.Repeat("<a>"u8.ToArray(), 200_000).SelectMany(static tag => tag)])
        );

    [Fact]
    public void All_features_show_but_the_last_three() =>
        Assert.Equal(
            [GameSystem.CDKey, GameSystem.MainUIFunds, GameSystem.ShanYan],
            Enum.GetValues<GameSystem>().Where(feature => feature != GameSystem.End && !m_Setting.IsShowSystem(feature))
        );
}
