using System.Collections.Concurrent;
using System.Reflection;
using System.Security.Cryptography;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Features;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall;

/// <summary>
/// The servers on this machine: a log-on server and a hall. What it can do stands in its features; it gives them a clock, chance, the players and the book.
/// One thread plays them all, turn by turn, so they need no locks.
/// </summary>
public sealed partial class Hall : IDisposable
{
    /// <summary>Milliseconds between two steps of the hall's world.</summary>
    public const int StepTime = 20;

    /// <summary>This machine's address, as commands tell it.</summary>
    internal const uint Loopback = 0x0100007F;

    // After a sleep of the machine the world goes on, it does not catch up.
    private const int MostLag = 10_000;

    /// <summary>Milliseconds of a pass for wishes from outside. The players come first.</summary>
    private const int WishTime = 10;

    private readonly IHost m_Host;
    private readonly ServerLog m_Log;
    private readonly bool m_IsFixed;
    private readonly Doors? m_Doors;
    private readonly Dictionary<Type, Feature> m_Features = [];
    private readonly Lazy<FishConfig> m_Config;
    private readonly List<Timer> m_Timers = [];
    private readonly Action m_Step;
    private readonly ConcurrentQueue<(Action Do, TaskCompletionSource Done)> m_Wishes = new();
    private readonly List<(Session To, byte[] Frame)> m_Letters = [];
    private readonly Thread? m_Thread;
    private volatile bool m_Closed;
    private long? m_Stepped;

    /// <summary>
    /// Opens on the given ports, or on any free ones, and plays. Throws a SocketException where a port is taken, and an IOException where another program has
    /// the book open.
    /// </summary>
    /// <param name="seed">The same chance each time, for tests.</param>
    /// <param name="home">Where its book lies; null for the host's own folder.</param>
    public Hall(IHost host, int? seed = null, ushort logOnPort = 0, ushort gatePort = 0, string? home = null)
        // A hall on a port of its own is there again tomorrow, and knows its players.
        : this(host, seed, logOnPort == 0 ? null : Path.Combine(home ?? host.Device.DataFolder, "server", "book.db"), hall => new(hall, logOnPort, gatePort))
    {
    }

    private Hall(IHost host, int? seed, string? book, Func<Hall, Doors>? open)
    {
        (m_Host, m_Log) = (host, new(host));
        m_Step = () => Stepped?.Invoke();
        m_Config = new(() => GameTables.ReadConfig(host.Assets));
        m_IsFixed = seed is not null;
        Chance = seed is { } known ? new Random(known) : new TrueChance();
        m_Doors = open?.Invoke(this);
        try
        {
            var news = new List<(string English, string Chinese)>();
            var today = DateOnly.FromDateTime(LocalTime);
            BookFile = BookFile.Open(book, today, Log, news.Add);
            BookFile.Copy(today);
            foreach (var feature in typeof(Hall).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
                .OrderBy(static type => type.Name, StringComparer.Ordinal))
                Find(feature);
            if (BookFile is { IsNew: true, Path: { } path } && !OldAccounts.TryTakeOver(Path.Combine(Path.GetDirectoryName(path)!, "accounts.json"), this))
                news.Add(BookFile.Damaged);
            news.ForEach(one => Get<Notices>().Tell(one.English, one.Chinese));
            BookFile.Failing += OnFailingBook;
            BookFile.Commit();
        }
        catch
        {
            BookFile?.Dispose();
            m_Doors?.Dispose();
            throw;
        }
        Every(TimeSpan.FromSeconds(1), KeepMoney);
        Every(TimeSpan.FromSeconds(1), TellLosses);
        if (m_Doors is null)
            return;
        m_Thread = new Thread(Run) { IsBackground = true, Name = nameof(Hall) };
        m_Thread.Start();
    }

    /// <summary>A player is let in. His record goes out to him next.</summary>
    public event Action<Player>? Entering;

    /// <summary>A player has spent gold, on whatever it was.</summary>
    public event Action<Player, long>? Spent;

    /// <summary>A player leaves all tables: he logs on anew, or sits down in a fish room.</summary>
    public event Action<Player>? LeftTables;

    /// <summary>A client is gone, for whatever reason.</summary>
    public event Action<Session>? Left;

    /// <summary>The world goes on by StepTime.</summary>
    public event Action? Stepped;

    public ushort LogOnPort => m_Doors?.LogOnPort ?? 0;

    public ushort GatePort => m_Doors?.GatePort ?? 0;

    /// <summary>For all that money hangs on. Nobody can reckon what comes next; a test's hall draws the same each time.</summary>
    public Random Chance { get; }

    public LineFaults Faults { get; } = new();

    /// <summary>Something went wrong in it; the log tells what.</summary>
    public bool HasFailed { get; private set; }

    public Accounts Accounts => Get<Accounts>();

    public Entrance Entrance => Get<Entrance>();

    public FishRooms Rooms => Get<FishRooms>();

    /// <summary>The game's tables, which clients read, too. Rules that both sides share find them as FishConfig.Instance.</summary>
    public FishConfig Config => m_Config.Value;

    public DateTime LocalTime => m_Host.Clock.GetLocalNow().DateTime;

    /// <summary>Seconds since 1970.</summary>
    public long Now => m_Host.Clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>The number of the game's day, which begins early in the morning.</summary>
    public int Day => DateOnly.FromDateTime(LocalTime.AddSeconds(-Config.GetWriteSec())).DayNumber;

    /// <summary>The number of the date on the calendar, by which clients count what is shared.</summary>
    public int Date => DateOnly.FromDateTime(LocalTime).DayNumber;

    /// <summary>The disk takes no more, for tests.</summary>
    public bool HasFullDisk
    {
        set => BookFile.IsFull = value;
    }

    /// <summary>Whose command is being answered; null while the hall acts by itself.</summary>
    internal Session? Speaker { get; set; }

    internal BookFile BookFile { get; }

    internal IAssets Assets => m_Host.Assets;

    /// <summary>Whoever plays here alone can read the names of the others.</summary>
    internal bool SpeaksEnglish => StringTable.LanguageOf(m_Host) == "English";

    /// <summary>A hall without doors and without a thread: whoever made it plays it, pass by pass.</summary>
    public static Hall Still(IHost host, int seed = 1, string? book = null) => new(host, seed, book, null);

    /// <summary>The hall's one feature of a kind.</summary>
    public T Get<T>() where T : Feature => (T)Find(typeof(T));

    /// <summary>Does something on the hall's thread, as a turn: the way in for everybody outside.</summary>
    public Task Do(Action wish)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        m_Wishes.Enqueue((wish, done));
        if (m_Closed)
            SendHome();
        return done.Task;
    }

    /// <summary>For whoever takes a player's gold. Negative for what went on to another player: friends could send it back and forth.</summary>
    public void CountSpent(Player player, long gold) => Spent?.Invoke(player, gold);

    public void Log(string line) => m_Log.Write(line);

    /// <summary>Does what is due now.</summary>
    public void Pass()
    {
        var time = GlobalTimer.Instance.Ticks;
        // Whoever wishes again at once waits for the next pass.
        for (var due = m_Wishes.Count; due > 0 && GlobalTimer.Instance.Ticks - time < WishTime && m_Wishes.TryDequeue(out var wish); due--)
            Fulfil(wish.Do, wish.Done);
        for (m_Stepped = Math.Max(m_Stepped ?? time, time - MostLag); time - m_Stepped >= StepTime;)
        {
            m_Stepped += StepTime;
            Try(m_Step);
        }
        foreach (var timer in m_Timers)
            if (time >= timer.Due)
            {
                timer.Due = time + timer.Interval;
                Try(timer.Act);
            }
        m_Doors?.Pass(time);
    }

    public void Dispose()
    {
        m_Closed = true;
        m_Thread?.Join();
        SendHome();
        // Who closes his window in the middle of a round keeps what he has won.
        BookFile.Thread = 0;
        Try(KeepMoney);
        BookFile.Dispose();
        m_Doors?.Dispose();
    }

    /// <summary>Chance for a feature of its own, so that in tests one feature's draws don't change another's.</summary>
    internal Random NewChance() => m_IsFixed ? new Random(Chance.Next()) : Chance;

    /// <summary>For a TrueChance that draws the same again tomorrow.</summary>
    internal byte[] NewSecret() => m_IsFixed ? [1] : RandomNumberGenerator.GetBytes(32);

    /// <summary>Never 0, and nobody can guess it.</summary>
    internal static uint NewKey() => (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);

    internal void Every(TimeSpan interval, Action act) => m_Timers.Add(new((long)interval.TotalMilliseconds, act));

    internal void Enter(Player player) => Entering?.Invoke(player);

    internal void LeaveTables(Player player) => LeftTables?.Invoke(player);

    public void Leave(Session session) => Try(() => Left?.Invoke(session));

    /// <summary>It goes out when the turn has ended well.</summary>
    internal void Post(Session to, byte[] frame) => m_Letters.Add((to, frame));

    /// <summary>A feature may listen to another one from its beginning on: then that is made first.</summary>
    private Feature Find(Type kind)
    {
        if (!m_Features.TryGetValue(kind, out var feature))
            m_Features.Add(kind, feature = (Feature)Activator.CreateInstance(kind, BindingFlags.Instance | BindingFlags.Public | BindingFlags.DoNotWrapExceptions, null, [this], null)!);
        return feature;
    }

    private void Run()
    {
        using var services = new RunningClient(m_Host);
        services.Put(Config);
        BookFile.Thread = Environment.CurrentManagedThreadId;
        while (!m_Closed)
        {
            try
            {
                Pass();
            }
            catch (Exception fault)
            {
                Report(fault);
            }
            m_Doors!.Wait();
        }
    }

    /// <summary>All that happens in the hall happens in turns: as a whole, or not at all.</summary>
    private void Turn(Action act)
    {
        try
        {
            act();
            BookFile.Commit();
            foreach (var (to, frame) in m_Letters)
                to.Take(frame);
        }
        catch
        {
            BookFile.Undo();
            throw;
        }
        finally
        {
            m_Letters.Clear();
        }
    }

    /// <summary>One bad answer must not end a link, nor close the hall for everybody.</summary>
    /// <returns>What went wrong, if something did.</returns>
    private Exception? Try(Action act)
    {
        try
        {
            Turn(act);
            return null;
        }
        catch (Exception fault)
        {
            Report(fault);
            return fault;
        }
    }

    private void Report(Exception fault)
    {
        HasFailed = true;
        Log(fault.ToString());
    }

    private void Fulfil(Action wish, TaskCompletionSource done)
    {
        if (Try(wish) is { } fault)
            done.SetException(fault);
        else
            done.SetResult();
    }

    /// <summary>Whoever still wants something waits for nobody.</summary>
    private void SendHome()
    {
        while (m_Wishes.TryDequeue(out var wish))
            wish.Done.TrySetCanceled();
    }

    /// <summary>Shots and catches change money without a word to the book.</summary>
    private void KeepMoney()
    {
        foreach (var player in Entrance.Known)
            _ = player.Balances;
    }

    /// <summary>By mail, which waits for who isn't here.</summary>
    private void TellLosses()
    {
        uint[] owners = [.. BookFile.WithLosses];
        BookFile.WithLosses.Clear();
        foreach (var owner in owners)
            if (Accounts.Find(owner) is { } player)
                Get<MailBox>().Send(player, "A part of your saved game can't be read: it was set aside, and begins anew.", "你的存档有一部分无法读取，已另外保存，这部分重新开始。");
    }

    private void OnFailingBook(Exception? fault)
    {
        Log(fault is null ? "The book can be written again." : "The book can't be written: " + fault.Message);
        if (fault is not null)
            Get<Notices>().Tell("The disk is full: what you win now may be lost.", "磁盘已满，现在赢得的可能会丢失。");
    }

    private sealed class Timer(long interval, Action act)
    {
        public long Interval => interval;

        public Action Act => act;

        public long Due { get; set; }
    }
}
