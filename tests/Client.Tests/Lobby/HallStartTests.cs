/*
 * Checks how the client gets from the log-on screen into the lobby and what it loads on the way.
 * Each test starts with a client at the log-on screen, sets the web site's address or replaces the
 * web, and then calls GoToLobby, which sets the player and moves the logic forward. The tests step
 * the client until a state is reached and look at singletons, stage nodes and recorded requests.
 * SilentWeb holds replies back, so that a test can let them arrive after the player has left.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Player;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests.Lobby;

public sealed class HallStartTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    private static bool IsReady => HallRunTimeInfo.Instance.IsReady;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void The_lobby_opens_although_the_web_site_is_dead()
    {
        // Both settings must be there before GoToLobby, since the requests are built from them
        // while the lobby loads.
        ServerSetting.Instance.Website = "http://dead.example";
        ServerSetting.Instance.webToken = "secret-token";
        GoToLobby();
        m_Client.StepUntil(() => IsReady, "the lobby");

        // AbsolutePath leaves out the query, so only the paths and their order are compared.
        // TakeLast ignores whatever was asked before the lobby's six lists.
        var asked = ((ScriptedWeb)m_Client.Host.Web).Asked.Select(address => address.AbsolutePath);
        Assert.Equal(
            [
                "/api/recharge/getlist", "/api/recharge/getstatistics", "/api/normal/shopnum", "/api/notice/activity",
                "/api/notice/notice", "/api/normal/challengeall",
            ],
            asked.TakeLast(6)
        );
        Assert.DoesNotContain(m_Client.Host.Lines, line => line.Contains("secret-token"));
    }

    [Fact]
    public void A_list_that_can_not_be_read_keeps_no_other_from_its_feature()
    {
        // The reader notes its name before it throws, so "broken" is in the list although it
        // fails. "late" is missing because a failed reply never reaches its reader.
        var read = new List<string>();
        ServerSetting.Instance.Website = "http://site";
        ((ScriptedWeb)m_Client.Host.Web).Answer = address =>
            address.AbsolutePath == "/late" ? WebReply.Failed("404") : new("{}"u8.ToArray());
        string[] names = ["broken", "late", "good"];
        var lists = names.Select(name => new WebList(() => $"/{name}", answer =>
        {
            read.Add(name);
            if (name == "broken")
                throw new FormatException(answer.Text);
        }));
        m_Client.Stage.Schedule.Run(m_Client.Stage.World, WebList.LoadAll(lists));
        m_Client.Step(5);
        Assert.Equal(["broken", "good"], read);
    }

    [Fact]
    public void Who_logs_off_while_the_lobby_loads_is_not_followed_by_it()
    {
        var web = new SilentWeb();
        m_Client.Host.Web = web;
        ServerSetting.Instance.Website = "http://slow.example";
        GoToLobby();
        // Both conditions matter: the six requests must be open and the hall must be active, or
        // the log-off would come before there is a load to abandon.
        m_Client.StepUntil(
            () => web.Waiting.Count == 6 && LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL,
            "the questions"
        );

        LogicManager.Instance.LogOff();
        m_Client.StepUntil(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON, "the log-on screen");
        // The replies arrive only now, on the log-on screen. The 60 steps after them give a load
        // that still runs the time to build its windows, which the assertions would then find.
        web.Waiting.ForEach(static wait => wait.SetResult(new("{}"u8.ToArray())));
        m_Client.Step(60);
        Assert.False(IsReady);
        Assert.Null(HallRunTimeInfo.Instance.Login_UI);
        Assert.Null(m_Client.Stage.Find("Entries"));
    }

    [Fact]
    public void Who_comes_from_a_fish_room_chooses_the_next_one()
    {
        GoToLobby(ConstValue.IsRetrunFromGame);
        m_Client.StepUntil(() => m_Client.Stage.Find("RoomList/0") is not null, "the rooms");
    }

    /// <summary>
    /// A count from today (0) is kept together with its file. One from yesterday (-1) reads as 0,
    /// and the file is gone afterwards.
    /// </summary>
    [Theory, InlineData(0, 3u), InlineData(-1, 0u)]
    public void Only_what_was_shared_today_counts(int day, uint shared)
    {
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 7 });
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(3u);
        // The date comes from the host's clock and not from the system's, so that both sides mean
        // the same day. The file holds the count as four bytes, then the date as a string with its
        // length in front.
        var date = m_Client.Host.Clock.GetLocalNow().Date.AddDays(day);
        writer.Write(date.ToString(System.Globalization.CultureInfo.InvariantCulture));
        RuntimeInfo.Instance.SaveLocalFile("GameShareInfo7.dat", file.ToArray());

        ShareCounters.Read(7);
        Assert.Equal(shared, GlobalHallUIMgr.Instance.gameShareCount);
        Assert.Equal(day == 0, RuntimeInfo.Instance.GetLocalFile("GameShareInfo7.dat") is not null);
    }

    private static void GoToLobby(object? from = null)
    {
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 7, NickName = "Nemo" });
        LogicManager.Instance.Forward(from);
    }

    /// <summary>Collects all web requests. The test decides when each one is answered.</summary>
    private sealed class SilentWeb : IWeb
    {
        public List<TaskCompletionSource<WebReply>> Waiting { get; } = [];

        /// <summary>
        /// The patience is ignored, so a request stays open until the test completes its entry in
        /// Waiting.
        /// </summary>
        public Task<WebReply> Get(Uri address, TimeSpan patience)
        {
            Waiting.Add(new());
            return Waiting[^1].Task;
        }

        public Task<WebReply> Post(Uri address, IReadOnlyDictionary<string, string> form, TimeSpan patience) =>
            Get(address, patience);
    }
}
