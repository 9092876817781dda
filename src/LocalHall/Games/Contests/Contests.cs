using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using Dorvane.LocalHall.Games.Fishing;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>
/// The contests: sign-up, games, rankings and prizes. Their gold and scores are kept apart from the players' own gold.
/// </summary>
internal sealed class Contests : Feature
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
        OnPlayer<CL_Cmd_LoadRoleSignUpInfo>(CMD_CL_LoadRoleSignUpInfo, (player, _) =>
        {
            player.SendList(
                CMD_LC_LoadRoleSignUpInfo,
                [.. EntriesOf(player.ID).Select(static entry => entry.MonthID)],
                static (states, page) =>
                    new LC_Cmd_LoadRoleSignUpInfo
                    {
                        States = states,
                        Sum = (ushort)page.Length,
                        Array = page,
                    }
            );
            TellSums(player);
        });
        OnPlayer<CL_Cmd_SignUpMonth>(CMD_CL_SignUpMonth, (player, cmd) =>
        {
            if (EntryOf(player, cmd.MonthID) is not null || SignUp(player, cmd.MonthID))
                player.Send(CMD_LC_SignUpMonthSucess, new LC_Cmd_SignUpMonthSucess { MonthID = cmd.MonthID });
            else
                player.Send(CMD_LC_SignUpMonthFiled, new LC_Cmd_SignUpMonthFiled { MonthID = cmd.MonthID });
        });
        OnPlayer<CL_Cmd_JoinMonth>(CMD_CL_JoinMonth, (player, cmd) =>
        {
            if (!Join(player, cmd.MonthID))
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
        var isFree = ticket == 0 || sum == 0;
        return (isFree || player.Count(ticket) >= sum)
            && player.TryPay(contest.SignGlobel, contest.SignMadel, contest.SignCurrey)
            && (isFree || player.Take(ticket, sum));
    }

    private IEnumerable<Entry> EntriesOf(uint userID) => Entries.Where(entry => entry.UserID == userID);

    private Entry? EntryOf(Player player, byte month) =>
        EntriesOf(player.ID).FirstOrDefault(entry => entry.MonthID == month);

    private tagMonthConfig? Find(byte month) => Hall.Config.m_MatchInfo.m_MonthMap.GetValueOrDefault(month);

    private Field FieldOf(tagMonthConfig contest, (DateTime Begin, DateTime End) game)
    {
        if (!m_Fields.TryGetValue(contest.MonthID, out var known) || known.End != game.End)
            m_Fields[contest.MonthID] = known = (game.End, MakeField(contest, game));
        return known.Field;
    }

    private Field MakeField(tagMonthConfig contest, (DateTime Begin, DateTime End) game) =>
        new(contest.MonthID, game, contest.RankSum + WithoutPlace, contest.InitMonthGlobel, Crowd);

    private bool SignUp(Player player, byte month)
    {
        if (
            Find(month) is not { } contest
            || player.Role.wLevel < Hall.Config.m_MatchInfo.BeginMonthLevel
            || contest.NowIsInSignTime(Now) == 0
            || HasEnded(contest)
            || !int256Function.GetBitStates(player.Role.RateValue, contest.MinRateLimit)
            || !TakeFee(player, contest)
        )
            return false;
        Entries.Add(
            new()
            {
                UserID = player.ID,
                MonthID = month,
                End = contest.GetStarWindow(Now).End,
            }
        );
        player.State<tagRoleGameData>().RoleMonthSigupSum++;
        return true;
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
        if (
            EntryOf(player, month) is not { } entry
            || Find(month) is not { } contest
            || contest.NowIsInStartTime(Now) == 0
        )
            return false;
        entry.Purse ??= new()
        {
            dwUserID = player.ID,
            bMonthID = month,
            dwMonthGlobel = contest.InitMonthGlobel,
        };
        return Hall.Rooms.Join(player, contest.TableTypeID, new(month, bot => Welcome(contest, bot)), entry.Purse);
    }

    /// <summary>
    /// Adds a bot that sits down beside the players to the contest. It begins as if it had played elsewhere so far:
    /// with a score, and with less gold than at the start.
    /// </summary>
    private tagRoleMonthInfo Welcome(tagMonthConfig contest, tagRoleInfo bot)
    {
        var game = contest.GetStarWindow(Now);
        var shot = (uint)(
            contest.InitMonthGlobel
            * Math.Clamp((Now - game.Begin) / (game.End - game.Begin), 0, 1)
            * Hall.Chance.NextDouble()
        );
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
        if (
            Hall.Rooms.SeatOf(player) is not { Sitter.Contest: { } purse } seat
            || Find(purse.bMonthID)?.m_ConvertMap.GetValueOrDefault((byte)(purse.wUserAddGlobelNum + 1)) is not { } step
            || !player.TryPay(step.LostGlobel, step.LostMedal, step.LostCurrey)
        )
            return;
        purse.dwMonthGlobel += step.AddMonthGlobel;
        purse.wUserAddGlobelNum++;
        seat.Table.Tell(
            CMD_LC_ChangeUserAddMonthGlobelNum,
            new LC_Cmd_ChangeUserAddMonthGlobelNum { dwUserID = player.ID }
        );
    }

    private void Reset(Player player, byte month)
    {
        var seat = Hall.Rooms.SeatOf(player);
        var result = new LC_Cmd_ResetMonthInfo { dwUserID = player.ID, MonthID = month };
        if (
            seat is { Sitter.Contest: { } purse }
            && purse.bMonthID == month
            && Find(month) is { } contest
            && contest.NowIsInStartTime(Now) != 0
            && TakeFee(player, contest)
        )
        {
            purse.dwMonthGlobel = contest.InitMonthGlobel;
            purse.dwMonthScore = 0;
            purse.wUserAddGlobelNum = 0;
            result.Result = true;
            seat.Value.Table.Tell(CMD_LC_ResetMonthInfo, result);
        }
        else
        {
            player.Send(CMD_LC_ResetMonthInfo, result);
        }
    }

    /// <summary>Stores the gold and score of players at the tables, and ends the games that are over.</summary>
    private void Keep()
    {
        foreach (var entry in Entries)
        {
            if (
                Hall.Accounts.Find(entry.UserID) is { } player
                && Hall.Rooms.SeatOf(player) is { Sitter.Contest: { } purse }
                && purse.bMonthID == entry.MonthID
            )
                entry.Purse = purse;
            // If the machine's clock was set back, an earlier game is now the next one: the player takes part in that.
            if (Find(entry.MonthID)?.GetStarWindow(Now).End is { } end && end < entry.End && end > Now)
                entry.End = end;
        }
        foreach (
            var game in Entries
                .Where(entry => entry.End <= Now)
                .GroupBy(static entry => (entry.MonthID, entry.End))
                .ToArray()
        )
            Finish(game.Key.MonthID, game.Key.End, [.. game]);
        m_Guests.RemoveAll(guest => guest.End <= Now);
        TellEndings();
    }

    /// <summary>Sends players their results. A player who was away gets his when he is back.</summary>
    private void TellEndings()
    {
        var endings = State<ContestBook>().Endings;
        foreach (var ending in endings.ToArray())
        {
            if (Hall.Entrance.SessionOf(ending.UserID) is not { } link)
                continue;
            if (ending.Told?.Link != link)
            {
                ending.Told = (link, Hall.Now);
                link.Send(
                    CMD_LC_UserMonthEnd,
                    new LC_Cmd_UserMonthEnd
                    {
                        MonthID = ending.MonthID,
                        MonthIndex = ending.Place,
                        MonthScores = ending.Score,
                        VipScores = ending.VipScore,
                    }
                );
            }
            else if (Hall.Now - ending.Told?.At > HeardAfter)
            {
                endings.Remove(ending);
            }
        }
    }

    private void Finish(byte month, DateTime end, Entry[] entries)
    {
        Entries.RemoveAll(entries.Contains);
        if (Find(month) is not { } contest)
            return;
        var places = StandingsOf(contest, contest.GetMaxNearEndMonthStarTime(end, 0), end, entries);
        if (entries.Any(static entry => entry.Purse is not null))
            State<ContestLists>().Put(month, end, RankFile.Write(contest, places));
        foreach (var entry in entries)
            if (Hall.Accounts.Find(entry.UserID) is { } player)
                Reward(
                    player,
                    contest,
                    entry.Purse is null ? null : places,
                    places.FindIndex(standing => standing.Role.dwUserID == player.ID)
                );
    }

    private void Reward(Player player, tagMonthConfig contest, List<Standing>? places, int index)
    {
        if (Hall.Rooms.SeatOf(player)?.Sitter.Contest?.bMonthID == contest.MonthID)
            Hall.Rooms.Leave(player.ID);
        var mine = places?[index];
        var place = mine is null ? NoPlace : (uint)index + 1;
        // A player who signed up but never entered is only told that the contest is over, and only if he is here.
        if (mine is null)
            player.Send(CMD_LC_UserMonthEnd, new LC_Cmd_UserMonthEnd { MonthID = contest.MonthID, MonthIndex = place });
        else
            State<ContestBook>()
                .Endings.Add(
                    new()
                    {
                        UserID = player.ID,
                        MonthID = contest.MonthID,
                        Place = place,
                        Score = mine.Score,
                        VipScore = mine.VipScore,
                    }
                );
        if (place > byte.MaxValue || !contest.m_MonthReward.TryGetValue((byte)place, out var reward))
            return;
        var name = $"{{MonthName:MonthID={contest.MonthID}}}";
        Hall.Get<MailBox>()
            .SendReward(
                player,
                $"{name}: you came in place {place}. Here is your prize!",
                $"{name}：你得了第{place}名，奖品请收好！",
                reward.RewardID
            );
        var record = player.State<tagRoleGameData>();
        record.RoleMonthRewardSum++;
        _ = place switch
        {
            1 => record.RoleMonthFirstSum++,
            2 => record.RoleMonthSecondSum++,
            3 => record.RoleMonthThreeSum++,
            _ => 0u,
        };
    }

    /// <summary>The ranking of a game's players and bots at a moment, the best first.</summary>
    private List<Standing> StandingsOf(
        tagMonthConfig contest,
        (DateTime Begin, DateTime End) game,
        DateTime now,
        IEnumerable<Entry> entries
    ) =>
        [
            .. entries
                .Where(entry =>
                    entry.MonthID == contest.MonthID
                    && entry.Purse is not null
                    && Hall.Accounts.Find(entry.UserID) is not null
                )
                .Select(entry => StandingOf(Hall.Accounts.Find(entry.UserID)!.Role, entry.Purse!))
                .Concat(
                    m_Guests
                        .Where(guest => guest.End == game.End && guest.Purse.bMonthID == contest.MonthID)
                        .Select(guest => StandingOf(guest.Role, guest.Purse))
                )
                .Concat(FieldOf(contest, game).At(now))
                .OrderByDescending(static standing => standing.Sum),
        ];

    private Standing StandingOf(tagRoleInfo role, tagRoleMonthInfo purse)
    {
        var more = Hall.Config.m_VipConfig.VipMap.GetValueOrDefault(role.VipLevel)?.TotalLevel.AddMonthScoreRate ?? 0;
        return new(role, purse.dwMonthScore, (uint)Math.Min((ulong)purse.dwMonthScore * more / 100, uint.MaxValue));
    }

    private void TellStandings()
    {
        foreach (var contest in Hall.Config.m_MatchInfo.m_MonthMap.Values)
        {
            FishTable[] tables = [.. Hall.Rooms.Tables.Where(table => table.Contest?.MonthID == contest.MonthID)];
            if (tables.Length == 0)
                continue;
            var places = StandingsOf(contest, contest.GetStarWindow(Now), Now, Entries);
            var best = new LC_Cmd_MonthList { MonthID = contest.MonthID, MonthInfo = new tagMonthRoleInfo[Shown] };
            for (var i = 0; i < Shown; i++)
                best.MonthInfo[i] =
                    i >= places.Count
                        ? new()
                        : new()
                        {
                            dwUserID = places[i].Role.dwUserID,
                            Index = (uint)i + 1,
                            NickName = places[i].Role.NickName,
                            Score = places[i].Score,
                            VipScore = places[i].VipScore,
                            FaceID = places[i].Role.dwFaceID,
                        };
            foreach (var table in tables)
            {
                table.Tell(CMD_LC_MonthList, best);
                foreach (var sitter in table.Sitters)
                    if (
                        places.FindIndex(standing => standing.Role.dwUserID == sitter.Role.dwUserID)
                        is >= 0
                            and var place
                    )
                    {
                        sitter.Contest!.dwIndex = (uint)place;
                        var above = place == 0 ? 0 : places[place - 1].Score;
                        table.Tell(
                            CMD_LC_UserChangeIndex,
                            new LC_Cmd_UserChangeIndex
                            {
                                dwUserID = sitter.Role.dwUserID,
                                dwIndex = (uint)place,
                                dwUpperSocre = above,
                            }
                        );
                    }
            }
        }
        CountPlayers();
    }

    /// <summary>
    /// Counts who has signed up for each contest, and tells everybody in the hall if a number has changed.
    /// </summary>
    private void CountPlayers()
    {
        tagMonthRoleSum[] sums =
        [
            .. Hall.Config.m_MatchInfo.m_MonthMap.Values.Select(contest => new tagMonthRoleSum
            {
                MonthID = contest.MonthID,
                MonthUserSum = (ushort)(
                    FieldOf(contest, contest.GetStarWindow(Now)).CountAt(Now)
                    + Entries.Count(entry => entry.MonthID == contest.MonthID)
                    + m_Guests.Count(guest => guest.Purse.bMonthID == contest.MonthID)
                ),
            }),
        ];
        if (sums.Select(static sum => sum.MonthUserSum).SequenceEqual(m_Sums.Select(static sum => sum.MonthUserSum)))
            return;
        m_Sums = sums;
        foreach (var player in Hall.Entrance.Here)
            TellSums(player);
    }

    private void TellSums(Player player) =>
        player.SendList(CMD_LC_GetMonthRoleSum, m_Sums, static (states, page) => new LC_Cmd_GetMonthRoleSum
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });

    /// <summary>
    /// The ranking file of a game; null if none ended at that time. Without players, it is computed from the bots.
    /// </summary>
    private byte[]? Publish(byte month, DateTime end)
    {
        if (
            end > Now
            || Find(month) is not { } contest
            || contest.GetMaxNearEndMonthStarTime(end, 0) is var game && game.End != end
        )
            return null;
        return State<ContestLists>().Find(month, end)
            ?? RankFile.Write(
                contest,
                [.. MakeField(contest, game).At(end).OrderByDescending(static standing => standing.Sum)]
            );
    }

    private sealed record Guest(DateTime End, tagRoleInfo Role, tagRoleMonthInfo Purse);
}
