using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Client.Tests.LogOn;
using Dorvane.Engine.Input;

namespace Dorvane.Client.Tests;

/// <summary>Somebody plays, and something else happens. Whatever both are, he can go on: all games are gone through with each of these.</summary>
public sealed class MeanwhileTests : IDisposable
{
    private readonly Journey m_Trip = new(hasTables: true);

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Dispose() => m_Trip.Dispose();

    [Fact]
    public Task A_link_breaks_and_is_restored() => Interrupt(BreakLink);

    [Fact]
    public Task The_machine_sleeps_so_long_that_the_hall_takes_him_for_gone() => Interrupt(async () =>
    {
        var slept = TimeSpan.FromSeconds(30);
        m_Trip.Servers.Running.Skip(slept);
        m_Trip.Client.Host.Time.Step(slept);
        SceneMain.Instance.OnSlept(slept);
        // It takes him some seconds to notice.
        await m_Trip.Skip(6);
        await m_Trip.SkipUntil(IsBack, "the way back");
        // Who played at a table is asked whether he wants on.
        if (m_Trip.Client.Stage.Find("ReconnectOrLogon/Reconnect") is { Visible: true })
            m_Trip.Tap("ReconnectOrLogon/Reconnect");
    });

    [Fact]
    public Task He_is_called_into_a_fish_room() => Interrupt(async () =>
    {
        Windows.GameLogicMgr.CallAway(static () => HallRunTimeInfo.Instance.Login!.JoinRoom(0));
        await m_Trip.SkipUntil(static () => SceneRuntime.SceneLogic is { InitCompletion: true }, "the room");
        Assert.False(WndManager.Instance.HasTopWnd, $"The cannon is dead: {m_Trip.Tip}");
        Assert.Equal(0u, Windows.payPositionId);
    });

    [Fact]
    public Task Other_games_let_him_in_too_late() => Interrupt(async () =>
    {
        foreach (var game in Games.Where(static game => !game.IsShow()))
            game.Join();
        await m_Trip.Skip(1);
        Assert.Single(Windows.GameLogicMgr.Open);
    });

    [Fact]
    public Task He_is_logged_off_and_comes_again() => Interrupt(async () =>
    {
        NetServices.Instance.LogOff!();
        await m_Trip.SkipUntil(() => m_Trip.IsAtLogOn, "the log-on screen");
        Assert.Empty(Windows.GameLogicMgr.Open);
        await m_Trip.Skip(0.5f);
        m_Trip.Client.Player.Press(Key.Enter);
        await m_Trip.ArriveInLobby();
    });

    [Fact]
    public async Task A_game_that_was_asked_for_while_the_link_was_down_opens_when_it_is_back()
    {
        await m_Trip.EnterAsGuest();
        m_Trip.Hall.Faults.Silent = true;
        Windows.GameLogicMgr.Enter(GameKind.GameKind_PloomReels);
        await m_Trip.Skip(1);
        await BreakLink();
        await m_Trip.Skip(1);
        Assert.Single(Windows.GameLogicMgr.Open);
    }

    private static IEnumerable<ISubGame> Games => Enum.GetValues<GameKind>().Where(static kind => kind != GameKind.End).Select(Windows.GameLogicMgr.Find).OfType<ISubGame>();

    private static bool IsBack() => NetServices.Instance is { IsConnected: true, IsReturning: false };

    private async Task BreakLink()
    {
        m_Trip.Hall.Faults.Silent = true;
        await m_Trip.SkipUntil(static () => !NetServices.Instance.IsConnected, "the end of the link");
        m_Trip.Hall.Faults.Silent = false;
        await m_Trip.SkipUntil(IsBack, "the way back");
    }

    /// <summary>Each game is the next one for the game before.</summary>
    private async Task Interrupt(Func<Task> happen)
    {
        m_Trip.Hall.Entering += static player => player.Role.dwGlobeNum = Math.Max(player.Role.dwGlobeNum, 5_000_000);
        await m_Trip.EnterAsGuest();
        foreach (var kind in Games.Select(static game => game.Kind).ToArray())
        {
            Windows.GameLogicMgr.Enter(kind);
            await m_Trip.SkipUntil(() => Windows.GameLogicMgr.Find(kind)!.IsShow(), $"{kind} opens");
            await happen();
            await m_Trip.Skip(1);
            await Leave();
            Assert.False(WndManager.Instance.HasTopWnd, $"{kind}: something stays over the lobby. {m_Trip.Tip}");
            Assert.False(Windows.IsShopLoading || GlobalLoading.Instance.IsShow || GlobalEffectMgr.Instance.Message.MessageLoading, $"{kind}: he waits for ever.");
            Assert.Equal(m_Trip.Hall.Accounts.Find(PlayerRole.Instance.RoleMe.GetUserID())!.Book.Gold, PlayerRole.Instance.RoleMe.GetGlobel());
        }
        Assert.Equal(0, ReportException.Instance.Count);
    }

    private async Task Leave()
    {
        foreach (var game in Windows.GameLogicMgr.Open.ToArray())
        {
            game.LeaveTable();
            game.ShutDown();
        }
        Windows.LeaveRoom();
        await m_Trip.SkipUntil(() => m_Trip.IsInLobby && HallRunTimeInfo.Instance.IsReady, "the lobby");
        await m_Trip.Skip(0.5f);
    }
}
