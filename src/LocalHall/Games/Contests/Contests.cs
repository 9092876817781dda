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
    private const uint NoPlace = uint.MaxValue;

    private const int Shown = 4;

    /// <summary>Each game has at least this many more bots than ranks.</summary>
    private const int WithoutPlace = 8;

    /// <summary>
    /// Seconds after which a result counts as received if the connection still exists: a broken one is noticed sooner.
    /// </summary>
    private const int HeardAfter = 15;

    private readonly Dictionary<byte, (DateTime End, Field Field)> m_Fields = [];
    private readonly List<Guest> m_Guests = [];
    private tagMonthRoleSum[] m_Sums = [];

    public Contests(Hall hall)
        : base(hall)
    {
        var book = State<ContestBook>();
        if (book.Secret.Length == 0)
            book.Secret = hall.NewSecret();
        Crowd = new(hall, book.Secret);
        OnPlayer<CL_Cmd_LoadRoleSignUpInfo>(CMD_CL_LoadRoleSignUpInfo, (player, _) => TellEntries(player));
        OnPlayer<CL_Cmd_SignUpMonth>(CMD_CL_SignUpMonth, OnSignUp);
        OnPlayer<CL_Cmd_JoinMonth>(CMD_CL_JoinMonth, (player, cmd) =>
        {
            var hasJoined = Join(player, cmd.MonthID);
            if (!hasJoined)
                player.Send(CMD_LC_JoinMonthFiled, new LC_Cmd_JoinMonthFiled());
        });
        OnPlayer<CL_Cmd_ChangeUserAddMonthGlobelNum>(CMD_CL_ChangeUserAddMonthGlobelNum, (player, _) => TopUp(player));
        OnPlayer<CL_Cmd_ResetMonthInfo>(CMD_CL_ResetMonthInfo, (player, cmd) => Reset(player, cmd.MonthID));
        OnFile("xml/month_", path => RankFile.TryRead(path, out var id, out var end) ? Publish(id, end) : null);
        Every(TimeSpan.FromSeconds(1), Keep);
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
        return !needsTicket || player.Take(ticket, sum);
    }

    private IEnumerable<Entry> EntriesOf(uint userID) => Entries.Where(entry => entry.UserID == userID);

    private Entry? EntryOf(Player player, byte month) =>
        EntriesOf(player.ID).FirstOrDefault(entry => entry.MonthID == month);

    private tagMonthConfig? Find(byte month) => Hall.Config.m_MatchInfo.m_MonthMap.GetValueOrDefault(month);

    private Field FieldOf(tagMonthConfig contest, (DateTime Begin, DateTime End) game)
    {
        if (m_Fields.TryGetValue(contest.MonthID, out var known) && known.End == game.End)
            return known.Field;
        var field = MakeField(contest, game);
        m_Fields[contest.MonthID] = (game.End, field);
        return field;
    }

    private Field MakeField(tagMonthConfig contest, (DateTime Begin, DateTime End) game) =>
        new(contest.MonthID, game, contest.RankSum + WithoutPlace, contest.InitMonthGlobel, Crowd);

    private void TellEntries(Player player)
    {
        byte[] contests = [.. EntriesOf(player.ID).Select(static entry => entry.MonthID)];
        player.SendList(CMD_LC_LoadRoleSignUpInfo, contests, static (states, page) => new LC_Cmd_LoadRoleSignUpInfo
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
        TellSums(player);
    }

    private void OnSignUp(Player player, CL_Cmd_SignUpMonth cmd)
    {
        var isSignedUp = EntryOf(player, cmd.MonthID) is not null || SignUp(player, cmd.MonthID);
        if (isSignedUp)
            player.Send(CMD_LC_SignUpMonthSucess, new LC_Cmd_SignUpMonthSucess { MonthID = cmd.MonthID });
        else
            player.Send(CMD_LC_SignUpMonthFiled, new LC_Cmd_SignUpMonthFiled { MonthID = cmd.MonthID });
    }

    private bool SignUp(Player player, byte month)
    {
        if (Find(month) is not { } contest || !MaySignUp(player, contest))
            return false;
        if (!TakeFee(player, contest))
            return false;

        var end = contest.GetStarWindow(Now).End;
        Entries.Add(new() { UserID = player.ID, MonthID = month, End = end });
        player.State<tagRoleGameData>().RoleMonthSigupSum++;
        return true;
    }

    private bool MaySignUp(Player player, tagMonthConfig contest)
    {
        if (contest.NowIsInSignTime(Now) == 0 || HasEnded(contest))
            return false;
        return player.Role.wLevel >= Hall.Config.m_MatchInfo.BeginMonthLevel
            && int256Function.GetBitStates(player.Role.RateValue, contest.MinRateLimit);
    }

    /// <summary>
    /// Whether the current game has been ranked already, which happens if the machine's clock was set back.
    /// </summary>
    private bool HasEnded(tagMonthConfig contest) =>
        State<ContestLists>().Find(contest.MonthID, contest.GetStarWindow(Now).End) is not null;

    /// <summary>
    /// Seats a player who has signed up. If he has played in this game before, he continues with the gold and the score
    /// that he had.
    /// </summary>
    private bool Join(Player player, byte month)
    {
        var entry = EntryOf(player, month);
        var contest = Find(month);
        if (entry is null || contest is null || contest.NowIsInStartTime(Now) == 0)
            return false;

        entry.Purse ??= new()
        {
            dwUserID = player.ID,
            bMonthID = month,
            dwMonthGlobel = contest.InitMonthGlobel,
        };
        var tableContest = new TableContest(month, bot => Welcome(contest, bot));
        return Hall.Rooms.Join(player, contest.TableTypeID, tableContest, entry.Purse);
    }

    /// <summary>
    /// Adds a bot that sits down beside the players to the contest. It begins as if it had played elsewhere so far:
    /// with a score, and with less gold than at the start.
    /// </summary>
    private tagRoleMonthInfo Welcome(tagMonthConfig contest, tagRoleInfo bot)
    {
        var game = contest.GetStarWindow(Now);
        var progress = Math.Clamp((Now - game.Begin) / (game.End - game.Begin), 0, 1);
        var shot = (uint)(contest.InitMonthGlobel * progress * Hall.Chance.NextDouble());
        var purse = new tagRoleMonthInfo
        {
            dwUserID = bot.dwUserID,
            bMonthID = contest.MonthID,
            dwMonthGlobel = contest.InitMonthGlobel - shot,
            dwMonthScore = (uint)(shot * Hall.Chance.NextDouble()),
        };
        m_Guests.Add(new(game.End, bot, purse));
        return purse;
    }

    private void TopUp(Player player)
    {
        if (Hall.Rooms.SeatOf(player) is not { Sitter.Contest: { } purse } seat)
            return;
        var nextStep = (byte)(purse.wUserAddGlobelNum + 1);
        if (Find(purse.bMonthID)?.m_ConvertMap.GetValueOrDefault(nextStep) is not { } step)
            return;
        if (!player.TryPay(step.LostGlobel, step.LostMedal, step.LostCurrey))
            return;

        purse.dwMonthGlobel += step.AddMonthGlobel;
        purse.wUserAddGlobelNum++;
        seat.Table.Tell(
            CMD_LC_ChangeUserAddMonthGlobelNum,
            new LC_Cmd_ChangeUserAddMonthGlobelNum { dwUserID = player.ID }
        );
    }

    /// <summary>Lets a player who pays the fee begin again, with the gold of the start and without a score.</summary>
    private void Reset(Player player, byte month)
    {
        var seat = Hall.Rooms.SeatOf(player);
        var isReset = seat?.Sitter.Contest is { } purse && TryReset(player, purse, month);
        var reply = new LC_Cmd_ResetMonthInfo { dwUserID = player.ID, MonthID = month, Result = isReset };
        if (isReset)
            seat?.Table.Tell(CMD_LC_ResetMonthInfo, reply);
        else
            player.Send(CMD_LC_ResetMonthInfo, reply);
    }

    private bool TryReset(Player player, tagRoleMonthInfo purse, byte month)
    {
        if (purse.bMonthID != month || Find(month) is not { } contest || contest.NowIsInStartTime(Now) == 0)
            return false;
        if (!TakeFee(player, contest))
            return false;

        purse.dwMonthGlobel = contest.InitMonthGlobel;
        purse.dwMonthScore = 0;
        purse.wUserAddGlobelNum = 0;
        return true;
    }

    private sealed record Guest(DateTime End, tagRoleInfo Role, tagRoleMonthInfo Purse);
}
