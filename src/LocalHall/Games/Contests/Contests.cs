using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Fishing;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>
/// The contests: sign-up, games, rankings and prizes. Their gold and scores are kept apart from the players' own gold.
/// </summary>
internal sealed partial class Contests : Feature
{
    /// <summary>MonthIndex of a player who isn't ranked.</summary>
    private const uint NoRank = uint.MaxValue;

    /// <summary>How many of the best a table is shown.</summary>
    private const int ShownRanks = 4;

    /// <summary>Each game has at least this many more bots than ranks.</summary>
    private const int BotsWithoutRank = 8;

    /// <summary>
    /// Seconds after which a result counts as received if the connection still exists: a broken one is noticed sooner.
    /// </summary>
    private const int ReceivedAfterSeconds = 15;

    private readonly Dictionary<byte, (DateTime End, Field Field)> m_Fields = [];

    /// <summary>Bots that have sat down beside players. All others that take part are in m_Fields.</summary>
    private readonly List<BotAtTable> m_BotsAtTables = [];

    private tagMonthRoleSum[] m_PlayerCounts = [];

    public Contests(Hall hall)
        : base(hall)
    {
        var book = State<ContestBook>();
        if (book.Secret.Length == 0)
            book.Secret = hall.NewSecret();
        Crowd = new(hall, book.Secret);
        OnPlayer<CL_Cmd_LoadRoleSignUpInfo>(CMD_CL_LoadRoleSignUpInfo, (player, _) => TellEntries(player));
        OnPlayer<CL_Cmd_SignUpMonth>(CMD_CL_SignUpMonth, OnSignUp);
        OnPlayer<CL_Cmd_JoinMonth>(CMD_CL_JoinMonth, OnJoin);
        OnPlayer<CL_Cmd_ChangeUserAddMonthGlobelNum>(CMD_CL_ChangeUserAddMonthGlobelNum, (player, _) => TopUp(player));
        OnPlayer<CL_Cmd_ResetMonthInfo>(CMD_CL_ResetMonthInfo, (player, cmd) => Reset(player, cmd.MonthID));
        OnFile("xml/month_", Publish);
        Every(TimeSpan.FromSeconds(1), StoreAndFinish);
        Every(TimeSpan.FromSeconds(5), TellStandings);
    }

    private List<Entry> Entries => State<ContestBook>().Entries;

    private DateTime Now => Hall.LocalTime;

    /// <summary>
    /// The bots of the contests. Players can look at the profiles of those whom they see in the rankings.
    /// </summary>
    public Crowd Crowd { get; }

    /// <summary>
    /// Takes the whole entry fee, or nothing if the player lacks a part of it. The ticket is taken last, since that
    /// can't fail once he is known to have it.
    /// </summary>
    private static bool TakeFee(Player player, tagMonthConfig contest)
    {
        var ticket = contest.SignItem.ItemID;
        var sum = contest.SignItem.ItemSum;
        var needsTicket = ticket != 0 && sum != 0;
        if (needsTicket && player.Count(ticket) < sum)
            return false;
        if (!player.TryPay(contest.SignGlobel, contest.SignMadel, contest.SignCurrey))
            return false;
        if (needsTicket)
            return player.Take(ticket, sum);
        return true;
    }

    private IEnumerable<Entry> EntriesOf(uint userID) => Entries.Where(entry => entry.UserID == userID);

    private Entry? EntryOf(Player player, byte contestID) =>
        EntriesOf(player.ID).FirstOrDefault(entry => entry.MonthID == contestID);

    private tagMonthConfig? Find(byte contestID) => Hall.Config.m_MatchInfo.m_MonthMap.GetValueOrDefault(contestID);

    private Field FieldOf(tagMonthConfig contest, (DateTime Begin, DateTime End) game)
    {
        if (m_Fields.TryGetValue(contest.MonthID, out var known) && known.End == game.End)
            return known.Field;
        var field = MakeField(contest, game);
        m_Fields[contest.MonthID] = (game.End, field);
        return field;
    }

    private Field MakeField(tagMonthConfig contest, (DateTime Begin, DateTime End) game) =>
        new(contest.MonthID, game, contest.RankSum + BotsWithoutRank, contest.InitMonthGlobel, Crowd);

    private void TellEntries(Player player)
    {
        byte[] contests = [.. EntriesOf(player.ID).Select(static entry => entry.MonthID)];
        player.SendList(CMD_LC_LoadRoleSignUpInfo, contests, static (states, page) => new LC_Cmd_LoadRoleSignUpInfo
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
        TellPlayerCounts(player);
    }

    private void OnSignUp(Player player, CL_Cmd_SignUpMonth cmd)
    {
        var isSignedUp = EntryOf(player, cmd.MonthID) is not null;
        if (!isSignedUp)
            isSignedUp = SignUp(player, cmd.MonthID);
        if (isSignedUp)
            player.Send(CMD_LC_SignUpMonthSucess, new LC_Cmd_SignUpMonthSucess { MonthID = cmd.MonthID });
        else
            player.Send(CMD_LC_SignUpMonthFiled, new LC_Cmd_SignUpMonthFiled { MonthID = cmd.MonthID });
    }

    private bool SignUp(Player player, byte contestID)
    {
        if (Find(contestID) is not { } contest)
            return false;
        if (!MaySignUp(player, contest))
            return false;
        if (!TakeFee(player, contest))
            return false;

        var end = contest.GetStarWindow(Now).End;
        Entries.Add(new() { UserID = player.ID, MonthID = contestID, End = end });
        player.State<tagRoleGameData>().RoleMonthSigupSum++;
        return true;
    }

    private bool MaySignUp(Player player, tagMonthConfig contest)
    {
        var isSignUpOpen = contest.NowIsInSignTime(Now) != 0;
        if (!isSignUpOpen || HasEnded(contest))
            return false;
        return player.Role.wLevel >= Hall.Config.m_MatchInfo.BeginMonthLevel
            && int256Function.GetBitStates(player.Role.RateValue, contest.MinRateLimit);
    }

    /// <summary>
    /// Whether the current game has been ranked already, which happens if the machine's clock was set back.
    /// </summary>
    private bool HasEnded(tagMonthConfig contest) =>
        State<ContestLists>().Find(contest.MonthID, contest.GetStarWindow(Now).End) is not null;

    private bool IsRunning(tagMonthConfig contest) => contest.NowIsInStartTime(Now) != 0;

    private void OnJoin(Player player, CL_Cmd_JoinMonth cmd)
    {
        var hasJoined = Join(player, cmd.MonthID);
        if (!hasJoined)
            player.Send(CMD_LC_JoinMonthFiled, new LC_Cmd_JoinMonthFiled());
    }

    /// <summary>
    /// Seats a player who has signed up. If he has played in this game before, he continues with the gold and the score
    /// that he had.
    /// </summary>
    private bool Join(Player player, byte contestID)
    {
        var entry = EntryOf(player, contestID);
        var contest = Find(contestID);
        if (entry is null || contest is null || !IsRunning(contest))
            return false;

        entry.Purse ??= new()
        {
            dwUserID = player.ID,
            bMonthID = contestID,
            dwMonthGlobel = contest.InitMonthGlobel,
        };
        var tableContest = new TableContest(contestID, bot => WelcomeBot(contest, bot));
        return Hall.Rooms.Join(player, contest.TableTypeID, tableContest, entry.Purse);
    }

    /// <summary>
    /// Adds a bot that sits down beside the players to the contest. It begins as if it had played elsewhere so far:
    /// with a score, and with less gold than at the start.
    /// </summary>
    private tagRoleMonthInfo WelcomeBot(tagMonthConfig contest, tagRoleInfo bot)
    {
        var game = contest.GetStarWindow(Now);
        var progress = Math.Clamp((Now - game.Begin) / (game.End - game.Begin), 0, 1);
        var spentGold = (uint)(contest.InitMonthGlobel * progress * Hall.Chance.NextDouble());
        var score = (uint)(spentGold * Hall.Chance.NextDouble());
        var purse = new tagRoleMonthInfo
        {
            dwUserID = bot.dwUserID,
            bMonthID = contest.MonthID,
            dwMonthGlobel = contest.InitMonthGlobel - spentGold,
            dwMonthScore = score,
        };
        m_BotsAtTables.Add(new(game.End, bot, purse));
        return purse;
    }

    /// <summary>Sells a player more contest gold. Each purchase has its own price.</summary>
    private void TopUp(Player player)
    {
        if (Hall.Rooms.SeatOf(player) is not { } seat)
            return;
        if (seat.Sitter.Contest is not { } purse)
            return;
        if (Find(purse.bMonthID) is not { } contest)
            return;
        var number = (byte)(purse.wUserAddGlobelNum + 1);
        var purchase = contest.m_ConvertMap.GetValueOrDefault(number);
        if (purchase is null)
            return;
        if (!player.TryPay(purchase.LostGlobel, purchase.LostMedal, purchase.LostCurrey))
            return;

        purse.dwMonthGlobel += purchase.AddMonthGlobel;
        purse.wUserAddGlobelNum++;
        seat.Table.Tell(
            CMD_LC_ChangeUserAddMonthGlobelNum,
            new LC_Cmd_ChangeUserAddMonthGlobelNum { dwUserID = player.ID }
        );
    }

    /// <summary>Lets a player who pays the fee begin again, with the gold of the start and without a score.</summary>
    private void Reset(Player player, byte contestID)
    {
        var seat = Hall.Rooms.SeatOf(player);
        var isReset = false;
        if (seat?.Sitter.Contest is { } purse)
            isReset = TryReset(player, purse, contestID);
        var reply = new LC_Cmd_ResetMonthInfo { dwUserID = player.ID, MonthID = contestID, Result = isReset };
        if (isReset)
            seat?.Table.Tell(CMD_LC_ResetMonthInfo, reply);
        else
            player.Send(CMD_LC_ResetMonthInfo, reply);
    }

    private bool TryReset(Player player, tagRoleMonthInfo purse, byte contestID)
    {
        if (Find(contestID) is not { } contest)
            return false;
        if (purse.bMonthID != contestID || !IsRunning(contest))
            return false;
        if (!TakeFee(player, contest))
            return false;

        purse.dwMonthGlobel = contest.InitMonthGlobel;
        purse.dwMonthScore = 0;
        purse.wUserAddGlobelNum = 0;
        return true;
    }

    private sealed record BotAtTable(DateTime End, tagRoleInfo Role, tagRoleMonthInfo Purse);
}
