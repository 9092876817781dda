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

/// <summary>A player on the log-on screen, and the servers of a hall, with real sockets between them.</summary>
internal sealed class Journey : IDisposable
{
    /// <param name="hasTables">Else the hall ends at the lobby.</param>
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

    /// <summary>On which the hall runs, with a clock of its own.</summary>
    public NetHost Servers { get; } = new();

    public TestClient Client { get; }

    public bool IsInLobby => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL;

    public bool IsAtLogOn => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON;

    /// <summary>The text that shows for a moment.</summary>
    public string Tip => Client.Tip ?? "";

    public static string Text(string key, params ReadOnlySpan<object?> args) => StringTable.Instance.GetString(key, args);

    public static void PointTo(Hall hall) => ServerSetting.Instance.ServerList = [new() { IP = "127.0.0.1", Port = hall.LogOnPort }];

    public void Tap(string path) => Client.Player.Tap(path);

    public void Fill(string field, string text)
    {
        Tap(field);
        Client.Player.Press(Engine.Input.Key.A, control: true);
        Client.Player.Type(text);
    }

    /// <summary>Game time goes as fast as the sockets' time, but a busy machine must not skip what shows for a moment.</summary>
    public async Task Until(Func<bool> condition, string what)
    {
        var (since, last) = (Stopwatch.StartNew(), TimeSpan.Zero);
        while (!condition())
        {
            Assert.True(since.Elapsed.TotalSeconds < 30, $"It did not happen: {what}. The log ends so:\n{string.Join('\n', Client.Host.Lines.TakeLast(12))}");
            await Task.Delay(2);
            var now = since.Elapsed;
            Client.Step(seconds: Math.Min((float)(now - last).TotalSeconds, 0.1f));
            last = now;
        }
    }

    /// <summary>The same in quick steps: for what takes long and shows nothing that must be seen.</summary>
    public async Task Skip(float seconds)
    {
        const float step = 0.2f;
        for (; seconds > 0; seconds -= step)
        {
            Servers.Running.Skip(TimeSpan.FromSeconds(step));
            await Hall.Do(static () => { });
            // What the sockets carry takes its own time.
            await Task.Delay(1);
            Client.Step(seconds: step);
        }
    }

    /// <inheritdoc cref="Skip"/>
    public async Task SkipUntil(Func<bool> condition, string what)
    {
        for (var i = 0; i < 1000 && !condition(); i++)
            await Skip(0.2f);
        Assert.True(condition(), $"It did not happen: {what}. The log ends so:\n{string.Join('\n', Client.Host.Lines.TakeLast(12))}");
    }

    /// <summary>The text message that he gets.</summary>
    public async Task<string> CodeFor(ulong phone)
    {
        uint code = 0;
        await Hall.Do(() => code = Hall.Get<PhoneCodes>().Send(phone));
        return $"{code}";
    }

    /// <summary>With one click.</summary>
    public async Task<string> EnterAsGuest()
    {
        Tap("BtnLogon_Guest");
        return await ArriveInLobby();
    }

    /// <summary>The same, with a place in a contest that he can enter at once.</summary>
    public async Task EnterAndSignUp(byte contest)
    {
        Servers.Running.AfterNoon = TimeSpan.FromMinutes(5);
        Hall.Entering += static player => player.Role.wLevel = 2;
        await EnterAsGuest();
        var contests = PlayerRole.Instance.MonthManager;
        Assert.True(contests.SignUpMonth(contest));
        await SkipUntil(() => contests.IsSignedUp(contest), "a place in the contest");
    }

    /// <summary>His name in the hall.</summary>
    public async Task<string> ArriveInLobby()
    {
        await Until(() =>
        {
            // He has been greeted today: nothing lies over the lobby.
            GlobalHallUIMgr.Instance.CheckopenuI = 9;
            return IsInLobby && HallRunTimeInfo.Instance.IsReady;
        }, "the lobby");
        TutorialManager.Instance.Skip();
        Client.Step();
        return PlayerRole.Instance.RoleMe.GetNickName();
    }

    /// <summary>To the lobby, from wherever he plays.</summary>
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

    /// <summary>An attempt has come to nothing, and the player can read why.</summary>
    public Task Refused() => Until(() => LogonRuntime.LogonLogic!.State == LogonState.LOGON_INIT && Tip.Length > 0, "a refusal");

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
