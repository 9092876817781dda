using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Client.Tests.LogOn;

namespace Dorvane.Client.Tests;

/// <summary>On a slow connection the player may ask for something else before the hall has answered.</summary>
public sealed class LateAnswerTests : IDisposable
{
    private const byte Harbour = 1;

    private readonly Journey m_Trip = new(hasTables: true);

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    private static string Place =>
        SceneRuntime.SceneLogic is { InitCompletion: true } ? $"room {Me.GetTableTypeID()}, contest {Me.GetMonthID()}"
        : LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_HALL ? "on the way"
        : string.Join('+', Windows.GameLogicMgr.Open.Select(static game => game.GetType().Name));

    public void Dispose() => m_Trip.Dispose();

    /// <summary>
    /// The player cancels the loading overlay at random moments, and then asks for the same game or room again, for
    /// another one, or for none.
    /// </summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public async Task Whoever_changes_his_mind_ends_where_he_wanted_to_go_last_and_pays_nothing(int seed)
    {
        await Enter();
        var chance = new Random(seed);
        var gold = Me.GetGlobel();
        var games = Enum.GetValues<GameKind>().Where(static kind => Windows.GameLogicMgr.Find(kind) is not null);
        (Action Go, string Place)[] wishes =
        [
            .. games.Select(Play),
            (static () => Windows.EnterTamsel(), "TamselMainUI"),
            (static () => HallRunTimeInfo.Instance.Login!.JoinRoom(0), "room 0, contest 0"),
            (static () => Contests.JoinMonth(Harbour), "room 4, contest 1"),
        ];
        for (var trip = 0; trip < 8; trip++)
        {
            var all = new List<string>();
            var wished = "";
            for (var left = chance.Next(1, 4); left > 0 && IsInLobby(); left--)
            {
                if (Windows.IsShopLoading)
                {
                    // The overlay must have been visible before the player can cancel it.
                    m_Trip.Client.Step(3, 0.1f);
                    if (!Windows.IsShopLoading)
                        continue;
                    m_Trip.Tap("ShopLoading/2");
                    all.Add(wished = "");
                    await m_Trip.Skip(chance.Next(6) * 0.2f);
                    continue;
                }
                var (go, place) = wishes[chance.Next(wishes.Length)];
                go();
                all.Add(wished = place);
                await m_Trip.Skip(chance.Next(6) * 0.2f);
            }
            var way = string.Join(" > ", all);
            await Arrive(wished, way);
            await m_Trip.GoHome();
        }
        Assert.Equal(gold, Me.GetGlobel());

        static bool IsInLobby() => Place.Length == 0 && !GlobalEffectMgr.Instance.Message.MessageLoading;

        static (Action, string) Play(GameKind kind) =>
            (() => Windows.GameLogicMgr.Enter(kind), Windows.GameLogicMgr.Find(kind)!.GetType().Name);
    }

    /// <summary>The player has left his room for the contest. If it is over by now, he ends up in the lobby.</summary>
    [Theory, InlineData(false, "room 4, contest 1"), InlineData(true, "")]
    public async Task A_contest_that_calls_him_from_a_room_takes_him_there_or_is_over_by_now(bool isOver, string place)
    {
        await Enter();
        HallRunTimeInfo.Instance.Login!.JoinRoom(0);
        await m_Trip.SkipUntil(static () => Place == "room 0, contest 0", "the room");
        if (isOver)
            m_Trip.Servers.Running.AfterNoon = TimeSpan.FromMinutes(31);
        Assert.True(Contests.JoinMonth(Harbour));
        await Arrive(place, "called");
    }

    private async Task Enter()
    {
        m_Trip.Hall.Entering += static player => player.Role.dwGlobeNum = 500_000_000;
        await m_Trip.EnterAndSignUp(Harbour);
        m_Trip.Hall.Faults.MostDelay = 600;
    }

    /// <summary>
    /// Waits until the player is where he wanted to go and stays there, and until the hall has him in the same room, or
    /// in none if he is in the lobby or a game.
    /// </summary>
    private async Task Arrive(string place, string way)
    {
        await m_Trip.SkipUntil(() => Place == place && !Windows.IsShopLoading, way);
        await m_Trip.Skip(3);
        var room = place.StartsWith("room", StringComparison.Ordinal) ? place : "";
        var seat = await SeatInHall();
        for (var i = 0; i < 100 && seat != room; i++)
        {
            await m_Trip.Skip(0.2f);
            seat = await SeatInHall();
        }
        Assert.Equal((way, place, room), (way, Place, seat));
    }

    private async Task<string> SeatInHall()
    {
        var id = Me.GetUserID();
        var seat = "";
        await m_Trip.Hall.Do(() =>
        {
            if (m_Trip.Hall.Rooms.SeatOf(m_Trip.Hall.Accounts.Find(id)!) is var (table, sitter))
                seat = $"room {table.Room.TableTypeID}, contest {sitter.Contest?.bMonthID ?? 0}";
        });
        return seat;
    }
}
