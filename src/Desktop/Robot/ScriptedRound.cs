using Dorvane.Client.Player;
using Dorvane.Desktop.Drawing;
using Dorvane.Desktop.Window;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.Banker;
using SkiaSharp;

namespace Dorvane.Desktop.Robot;

/// <summary>
/// A round played by a robot, for one player or for several who use the window in turn. Its screenshots are stored in a
/// folder beside the player's files. The round fails if a step fails, if a screenshot is nearly empty, or if a client
/// or the hall reports an error.
/// </summary>
internal sealed class ScriptedRound : IDisposable
{
    /// <summary>
    /// While the robot only waits, the game runs this many frames without a pause, and shows only the last of them.
    /// </summary>
    private const int FramesInHaste = 6;

    private static readonly TimeSpan m_HastyFrame = TimeSpan.FromSeconds(1 / 60.0);

    private readonly GameWindow m_Window;
    private readonly LocalServers m_Servers;
    private readonly RobotClock m_Clock;
    private readonly Robot m_Robot;
    private readonly string m_Folder;
    private readonly List<DesktopClient> m_Clients;

    // Durations of the frames since the last screenshot, in milliseconds, except while the robot only waited.
    private readonly List<double> m_FrameTimes = [];
    private bool m_HasEmptyPicture;

    // Number of frames since the last one that was shown, while the robot only waits.
    private int m_UnseenCount;

    // The last request for the player's stored money, and the hall's answer: null if there is none yet, or no such
    // player.
    private Task? m_MoneyRequest;
    private (uint Gold, uint Medals, uint Diamonds)? m_StoredMoney;

    public ScriptedRound(string script, GameWindow window, DesktopClient client, LocalServers servers, RobotClock clock)
    {
        m_Window = window;
        m_Servers = servers;
        m_Clock = clock;
        Client = client;
        m_Clients = [client];
        var folder = Path.Combine(client.Host.Device.DataFolder, "pictures");
        m_Folder = Directory.CreateDirectory(folder).FullName;
        var steps = Step.Read(script);
        var hands = new SystemHands(window);
        m_Robot = new(steps, hands, this, clock);
        Log("the pictures of this round go to " + m_Folder);
    }

    /// <summary>The client that the window shows.</summary>
    public DesktopClient Client { get; private set; }

    public bool? Result
    {
        get
        {
            var hasFailed =
                m_HasEmptyPicture
                || m_Servers.Hall?.HasFailed == true
                || m_Clients.Any(static client => client.HasFailed);
            return hasFailed ? false : m_Robot.Result;
        }
    }

    public void StepOthers(TimeSpan frame)
    {
        foreach (var client in m_Clients)
            if (client != Client)
                client.Step(frame);
    }

    /// <summary>
    /// Whether the current frame needn't be drawn. While the robot only waits, that is so for all but one in
    /// <see cref="FramesInHaste"/>.
    /// </summary>
    public bool IsFrameSkipped => m_Robot.IsIdle && m_UnseenCount != 0;

    /// <summary>Call in each frame. Sets the clock forward by a frame if the robot is only waiting.</summary>
    public void SetClockForwardIfIdle()
    {
        if (!m_Robot.IsIdle)
            return;
        m_Clock.Skip(m_HastyFrame);
        m_UnseenCount = (m_UnseenCount + 1) % FramesInHaste;
    }

    /// <summary>Call after a frame has been drawn, and before it is shown.</summary>
    public void Act(TimeSpan frame)
    {
        if (!m_Robot.IsIdle)
            m_FrameTimes.Add(frame.TotalMilliseconds);
        m_Robot.Act(Client.Stage);
    }

    public void Log(string line) => m_Clients[0].Host.Log("robot: " + line);

    /// <summary>
    /// Shows another player in the window, and starts his client if he hasn't played yet. Players count from 1.
    /// </summary>
    public void ShowPlayer(int number)
    {
        while (m_Clients.Count < number)
        {
            var firstFolder = m_Clients[0].Host.Device.DataFolder;
            var folder = Path.Combine(firstFolder, $"player-{m_Clients.Count + 1}");
            var host = new DesktopHost(m_Window, folder, AssetFolder.Find(), m_Clock);
            m_Clients.Add(new(host, m_Servers));
        }
        Client = m_Clients[number - 1];
    }

    /// <summary>
    /// Whether the client shows the same gold, medals and diamonds as the hall has stored. It doesn't while coins are
    /// still flying to the player: the hall has already counted those.
    /// </summary>
    public bool MatchesHall()
    {
        var me = PlayerRole.Instance.RoleMe;
        var hall = m_Servers.Hall;

        // Asks the hall again and again, and compares with its last answer.
        var isAnswerPending = m_MoneyRequest is { IsCompleted: false };
        if (!isAnswerPending)
            m_MoneyRequest = hall?.Do(() => UpdateStoredMoney(hall, me.GetUserID()));
        return m_StoredMoney == (me.GetGlobel(), me.GetMedal(), me.GetCurrency());
    }

    /// <summary>
    /// Switches the players' luck on or off. With it, every hit catches a fish, bonus games and other prizes come
    /// immediately instead of after hours, and a player who queues to be the banker becomes it in the next round.
    /// </summary>
    public void BringLuck(bool isOn)
    {
        var hall = m_Servers.Hall;
        hall?.Do(() =>
        {
            hall.Get<BankerSwitches>().ServesBankersFirst = isOn;
            hall.Rooms.Switches.EveryHitCatches = isOn;
            hall.Rooms.Switches.IsLucky = isOn;
        });
    }

    /// <summary>Sets the player's gold: the hall gives him what is missing, or takes what is too much.</summary>
    public void SetGold(uint sum)
    {
        var userID = PlayerRole.Instance.RoleMe.GetUserID();
        var hall = m_Servers.Hall;
        hall?.Do(() =>
        {
            var player = hall.Accounts.Find(userID)!;
            var gold = player.Count(Goods.Gold);
            if (gold > sum)
                player.Take(Goods.Gold, gold - sum);
            else
                player.Give(Goods.Gold, sum - gold);
        });
    }

    /// <summary>
    /// Sets the clock forward to the next moment with this time of day, for the hall and for the client that the window
    /// shows.
    /// </summary>
    public void SetClock(TimeOnly time)
    {
        m_Clock.Set(time);
        var now = m_Clock.GetLocalNow();
        SystemTime.Instance.SetSystemTime(
            (byte)(now.Year % 100), (byte)now.Month, (byte)now.Day, (byte)now.Hour, (byte)now.Minute, (byte)now.Second
        );
    }

    public void TakePicture(string name)
    {
        LogFrameRate();
        using var picture = m_Window.Read();
        Screenshot.Save(picture, Path.Combine(m_Folder, name + ".png"));

        if (!IsNearlyEmpty(picture))
            return;
        Log($"the picture \"{name}\" shows next to nothing.");
        m_HasEmptyPicture = true;
    }

    public void Give(uint itemID, uint sum)
    {
        var userID = PlayerRole.Instance.RoleMe.GetUserID();
        var hall = m_Servers.Hall;
        hall?.Do(() => hall.Accounts.Find(userID)?.Give(itemID, sum));
    }

    public void SetVip(byte level) => m_Servers.Hall?.Do(() => m_Servers.Hall.Rooms.Switches.FirstVip = level);

    /// <summary>Disposes all clients except the first, which belongs to the caller.</summary>
    public void Dispose()
    {
        foreach (var client in m_Clients.Skip(1))
        {
            client.Dispose();
            client.Host.Dispose();
        }
    }

    private void UpdateStoredMoney(Hall hall, uint userID)
    {
        var role = hall.Accounts.Find(userID)?.Role;
        m_StoredMoney = role is null ? null : (role.dwGlobeNum, role.dwMedalNum, role.dwCurrencyNum);
    }

    /// <summary>Whether a picture has only a few colours in a grid of pixels.</summary>
    private static bool IsNearlyEmpty(SKBitmap picture)
    {
        const int samples = 64;
        const int fewColours = 8;
        var colours = new HashSet<uint>();
        for (var row = 0; row < samples; row++)
            for (var column = 0; column < samples; column++)
            {
                var x = column * picture.Width / samples;
                var y = row * picture.Height / samples;
                colours.Add((uint)picture.GetPixel(x, y));
            }
        return colours.Count <= fewColours;
    }

    /// <summary>
    /// Logs the frame rate since the last screenshot, without the frames in which the robot only waited. The first
    /// frame is left out, too, because it includes saving that screenshot.
    /// </summary>
    private void LogFrameRate()
    {
        var sorted = m_FrameTimes.Skip(1).Order().ToArray();
        m_FrameTimes.Clear();
        if (sorted.Length == 0)
            return;

        var rate = 1000 / sorted.Average();
        var nearlyLongest = sorted[sorted.Length * 99 / 100];
        Log($"{rate:0} frames a second, 99 of 100 within {nearlyLongest:0} ms, the longest {sorted[^1]:0} ms");
    }
}
