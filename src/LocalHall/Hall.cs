using System.Collections.Concurrent;
using System.Reflection;
using System.Security.Cryptography;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Features;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall;

/// <summary>
/// The game servers on this machine: a log-on server and a hall. What the hall can do is implemented by its features;
/// it provides them with a clock, random numbers, the players and the database. All of it runs on one thread, one
/// transaction after the other, so features need no locks.
/// </summary>
public sealed partial class Hall : IDisposable
{
    /// <summary>Milliseconds between two steps of the games.</summary>
    public const int StepTime = 20;

    /// <summary>The address 127.0.0.1, as commands send it.</summary>
    internal const uint Loopback = 0x0100007F;

    // Milliseconds that the games catch up at most. If the machine has slept longer, they skip the rest.
    private const int MostLag = 10_000;

    /// <summary>
    /// Milliseconds in each <see cref="Pass"/> for actions of other threads. The rest of them waits for the next Pass,
    /// so that players needn't wait long.
    /// </summary>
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

    /// <summary>Up to when the games have been moved on, in milliseconds; null before the first step.</summary>
    private long? m_SteppedUntil;

    /// <summary>
    /// Opens the hall on the given ports, where 0 stands for any free one, and runs it on a thread of its own. Throws a
    /// SocketException if a port is taken, and an IOException if another program has the database open.
    /// </summary>
    /// <param name="seed">For tests: makes the random numbers the same each time.</param>
    /// <param name="home">The folder for the hall's data; null for the host's own.</param>
    public Hall(IHost host, int? seed = null, ushort logOnPort = 0, ushort gatePort = 0, string? home = null)
        : this(host, seed, BookOf(host, logOnPort, home), hall => new(hall, logOnPort, gatePort))
    { }

    private Hall(IHost host, int? seed, string? book, Func<Hall, Doors>? open)
    {
        m_Host = host;
        m_Log = new(host);
        m_Step = () => Stepped?.Invoke();
        m_Config = new(() => GameTables.ReadConfig(host.Assets));
        m_IsFixed = seed is not null;
        Chance = seed is null ? new TrueChance() : new Random(seed.Value);
        m_Doors = open?.Invoke(this);
        try
        {
            // Tells the players if data was lost or can't be saved. Sent only when the features exist.
            var news = new List<(string English, string Chinese)>();
            var today = DateOnly.FromDateTime(LocalTime);
            BookFile = BookFile.Open(book, today, Log, news.Add);
            BookFile.Copy(today);
            CreateFeatures();
            if (!TryTakeOverOldAccounts())
                news.Add(BookFile.Damaged);
            foreach (var (english, chinese) in news)
                Get<Notices>().Tell(english, chinese);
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
        // A hall without ports has no thread: the caller runs it.
        if (m_Doors is null)
            return;
        m_Thread = new Thread(Run) { IsBackground = true, Name = nameof(Hall) };
        m_Thread.Start();
    }

    /// <summary>
    /// Raised when a player enters the hall, just before his record is sent to him. Not raised if he reconnects to his
    /// seat in a fish room.
    /// </summary>
    public event Action<Player>? Entering;

    /// <summary>
    /// Raised when a player has spent gold, with the amount. A negative one takes back what was reported before, see
    /// <see cref="CountSpent"/>.
    /// </summary>
    public event Action<Player, long>? Spent;

    /// <summary>Raised when a player has to leave all tables, because he logs on or sits down in a fish room.</summary>
    public event Action<Player>? LeftTables;

    /// <summary>Raised when a client's connection has ended, for whatever reason.</summary>
    public event Action<Session>? Left;

    /// <summary>Raised every <see cref="StepTime"/> milliseconds, to move the games on.</summary>
    public event Action? Stepped;

    public ushort LogOnPort => m_Doors?.LogOnPort ?? 0;

    public ushort GatePort => m_Doors?.GatePort ?? 0;

    /// <summary>
    /// Random numbers for everything that decides about money: nobody can predict them. In a test with a seed they are
    /// the same each time.
    /// </summary>
    public Random Chance { get; }

    public LineFaults Faults { get; } = new();

    /// <summary>True if the hall has caught an exception since it opened; the log has the details.</summary>
    public bool HasFailed { get; private set; }

    public Accounts Accounts => Get<Accounts>();

    public Entrance Entrance => Get<Entrance>();

    public FishRooms Rooms => Get<FishRooms>();

    /// <summary>
    /// The game's configuration, which clients read, too. Code that both sides share finds it as FishConfig.Instance.
    /// </summary>
    public FishConfig Config => m_Config.Value;

    public DateTime LocalTime => m_Host.Clock.GetLocalNow().DateTime;

    /// <summary>Seconds since 1970.</summary>
    public long Now => m_Host.Clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>The number of the game's day, which begins early in the morning and not at midnight.</summary>
    public int Day
    {
        get
        {
            // The game's day begins GetWriteSec seconds after midnight.
            var shiftedTime = LocalTime.AddSeconds(-Config.GetWriteSec());
            return DateOnly.FromDateTime(shiftedTime).DayNumber;
        }
    }

    /// <summary>The number of the calendar day. Clients count by it how often a player has shared something.</summary>
    public int Date => DateOnly.FromDateTime(LocalTime).DayNumber;

    /// <summary>Simulates a full disk, for tests.</summary>
    public bool HasFullDisk
    {
        set => BookFile.IsFull = value;
    }

    /// <summary>The connection whose command is being handled; null while the hall acts by itself.</summary>
    internal Session? Speaker { get; set; }

    internal BookFile BookFile { get; }

    internal IAssets Assets => m_Host.Assets;

    /// <summary>
    /// True if the hall's texts and the names of its bots are in English, as the game on this machine is; otherwise
    /// they are in Chinese.
    /// </summary>
    internal bool SpeaksEnglish => StringTable.LanguageOf(m_Host) == "English";

    /// <summary>
    /// Creates a hall without ports and without a thread: the caller has to run it by <see cref="Pass"/>.
    /// </summary>
    public static Hall Still(IHost host, int seed = 1, string? book = null) => new(host, seed, book, null);

    /// <summary>Returns the hall's instance of a feature.</summary>
    public T Get<T>()
        where T : Feature => (T)Find(typeof(T));

    /// <summary>
    /// Reports gold that a player has spent. <see cref="Player.Take"/> does so by itself. A negative amount takes back
    /// what was reported before: for a bet that can still be returned, or for gold that went to another player, since
    /// friends could send the same gold back and forth and have it counted each time.
    /// </summary>
    public void CountSpent(Player player, long gold) => Spent?.Invoke(player, gold);

    public void Log(string line) => m_Log.Write(line);

    public void Dispose()
    {
        m_Closed = true;
        m_Thread?.Join();
        CancelWaiting();
        // Saves the money won in games that are still going on, for players who close the client in the middle of a
        // round.
        BookFile.Thread = 0;
        Try(KeepMoney);
        BookFile.Dispose();
        m_Doors?.Dispose();
    }

    /// <summary>
    /// Returns the random numbers for one feature or game table. In a test with a seed each gets a generator of its
    /// own, so that its draws don't change those of others.
    /// </summary>
    internal Random NewChance() => m_IsFixed ? new Random(Chance.Next()) : Chance;

    /// <summary>
    /// A secret for a <see cref="TrueChance"/> that has to draw the same numbers again after a restart.
    /// </summary>
    internal byte[] NewSecret() => m_IsFixed ? [1] : RandomNumberGenerator.GetBytes(32);

    /// <summary>A random number that nobody can guess; never 0.</summary>
    internal static uint NewKey() => (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);

    internal void Enter(Player player) => Entering?.Invoke(player);

    internal void LeaveTables(Player player) => LeftTables?.Invoke(player);

    public void Leave(Session session) => Try(() => Left?.Invoke(session));

    private void CreateFeatures()
    {
        var kinds = typeof(Hall).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
            .OrderBy(static type => type.Name, StringComparer.Ordinal);
        foreach (var kind in kinds)
            Find(kind);
    }

    /// <summary>
    /// Returns a feature, and creates it if it doesn't exist yet: the constructor of one feature may ask for another.
    /// </summary>
    private Feature Find(Type kind)
    {
        if (m_Features.TryGetValue(kind, out var known))
            return known;

        const BindingFlags constructor =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.DoNotWrapExceptions;
        var feature = (Feature)Activator.CreateInstance(kind, constructor, null, [this], null)!;
        m_Features.Add(kind, feature);
        return feature;
    }
}
