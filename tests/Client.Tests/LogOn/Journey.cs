using System.Diagnostics;
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.LogOn;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Net;
using Dorvane.Engine.Headless;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Features;

namespace Dorvane.Client.Tests.LogOn;

/// <summary>A client on the log-on screen and a hall with all its servers, connected by real sockets.</summary>
internal sealed class Journey : IDisposable
{
    /// <param name="hasTables">True to load the hall's assets, which its rooms and games need. Otherwise the player can
    /// only get as far as the lobby.</param>
    public Journey(bool hasTables = false)
    {
        if (hasTables)
            Servers.Assets = TestClient.Assets;
        Hall = new(Servers, seed: 1);
        Client = new TestClient().ToLogOn();
        PointTo(Hall);
        ((HeadlessDevice)Client.Host.Device).Id = "0123456789abcdef";
        ServerSetting.Instance.ServerConfig = new JsonObject { ["guest"] = "1" };
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        LogonRuntime.LogonLogicUI.BeginChangeLogonWnd();
    }

    public Hall Hall { get; set; }

    /// <summary>The host on which the hall runs. It has its own clock.</summary>
    public NetHost Servers { get; } = new();

    public TestClient Client { get; }

    public bool IsInLobby => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL;

    public bool IsAtLogOn => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON;

    /// <summary>The tip that is on the screen now; empty if there is none.</summary>
    public string Tip => Client.Tip ?? "";

    public static string Text(string key, params ReadOnlySpan<object?> args) =>
        StringTable.Instance.GetString(key, args);

    public static void PointTo(Hall hall) =>
        ServerSetting.Instance.ServerList = [new() { IP = "127.0.0.1", Port = hall.LogOnPort }];

    public void Tap(string path) => Client.Player.Tap(path);

    public void Fill(string field, string text)
    {
        Tap(field);
        Client.Player.Press(Engine.Input.Key.A, control: true);
        Client.Player.Type(text);
    }

    /// <summary>
    /// Runs the client in real time until <paramref name="condition"/> is true. A step is 0.1 s at most, so that a busy
    /// machine doesn't skip short messages.
    /// </summary>
    public async Task Until(Func<bool> condition, string what)
    {
        var since = Stopwatch.StartNew();
        var last = TimeSpan.Zero;
        while (!condition())
        {
            Assert.True(
                since.Elapsed.TotalSeconds < 30,
                $"It did not happen: {what}. The log ends so:\n{string.Join('\n', Client.Host.Lines.TakeLast(12))}"
            );
            await Task.Delay(2);
            var now = since.Elapsed;
            Client.Step(seconds: Math.Min((float)(now - last).TotalSeconds, 0.1f));
            last = now;
        }
    }

    /// <summary>
    /// Runs client and hall in steps of 0.2 s, faster than real time. For waits in which no short message matters.
    /// </summary>
    public async Task Skip(float seconds)
    {
        const float step = 0.2f;
        for (; seconds > 0; seconds -= step)
        {
            Servers.Running.Skip(TimeSpan.FromSeconds(step));
            await Hall.Do(static () => { });
            // The sockets still need a moment of real time.
            await Task.Delay(1);
            Client.Step(seconds: step);
        }
    }

    /// <summary>
    /// Runs client and hall faster than real time, as <see cref="Skip"/> does, until <paramref name="condition"/> is
    /// true.
    /// </summary>
    public async Task SkipUntil(Func<bool> condition, string what)
    {
        for (var i = 0; i < 1000 && !condition(); i++)
            await Skip(0.2f);
        Assert.True(
            condition(),
            $"It did not happen: {what}. The log ends so:\n{string.Join('\n', Client.Host.Lines.TakeLast(12))}"
        );
    }

    /// <summary>Sends a code to a phone, and returns it as the player would read it in the text message.</summary>
    public async Task<string> CodeFor(ulong phone)
    {
        uint code = 0;
        await Hall.Do(() => code = Hall.Get<PhoneCodes>().Send(phone));
        return $"{code}";
    }

    /// <summary>Logs on as a guest, with one click. Returns the player's nickname.</summary>
    public async Task<string> EnterAsGuest()
    {
        Tap("BtnLogon_Guest");
        return await ArriveInLobby();
    }

    /// <summary>Logs on as a guest, and signs up for a contest that has already begun.</summary>
    public async Task EnterAndSignUp(byte contest)
    {
        Servers.Running.AfterNoon = TimeSpan.FromMinutes(5);
        Hall.Entering += static player => player.Role.wLevel = 2;
        await EnterAsGuest();
        var contests = PlayerRole.Instance.MonthManager;
        Assert.True(contests.SignUpMonth(contest));
        await SkipUntil(() => contests.IsSignedUp(contest), "a place in the contest");
    }

    /// <summary>Waits for the lobby, and skips the greetings and the tutorial. Returns the player's nickname.</summary>
    public async Task<string> ArriveInLobby()
    {
        await Until(
            () =>
            {
                // The player counts as greeted today, so that no window opens over the lobby.
                GlobalHallUIMgr.Instance.CheckopenuI = 9;
                return IsInLobby && HallRunTimeInfo.Instance.IsReady;
            },
            "the lobby"
        );
        TutorialManager.Instance.Skip();
        Client.Step();
        return PlayerRole.Instance.RoleMe.GetNickName();
    }

    /// <summary>Leaves all games and the room, and waits for the lobby.</summary>
    public async Task GoHome()
    {
        foreach (var game in GlobalHallUIMgr.Instance.GameLogicMgr.Open.ToArray())
        {
            game.LeaveTable();
            game.ShutDown();
        }
        GlobalHallUIMgr.Instance.LeaveRoom();
        await SkipUntil(() => IsInLobby && HallRunTimeInfo.Instance.IsReady, "the lobby");
        await Skip(0.5f);
    }

    /// <summary>Waits until a log-on has failed and a tip tells the player why.</summary>
    public Task Refused() =>
        Until(() => LogonRuntime.LogonLogic!.State == LogonState.LOGON_INIT && Tip.Length > 0, "a refusal");

    public async Task LogOff()
    {
        Tap("BackToLogin");
        await Until(() => IsAtLogOn, "the log-on screen");
        Client.Step();
    }

    public void Dispose()
    {
        Client.Dispose();
        Hall.Dispose();
    }
}
