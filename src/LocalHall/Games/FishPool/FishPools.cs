using Dorvane.Client.Config;
using Dorvane.Client.Games.FishPool;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Games.FishPool.ESafeBoxActionType;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.FishPool;

/// <summary>
/// The fish pools. Each player has one with gold that others can add to and steal from. The hall's regulars, who are
/// bots, have pools, too, and visit those of players.
/// </summary>
public sealed class FishPools : Feature
{
    private const uint Done = 0;
    private const uint TooLittle = 1;
    private const uint Empty = 2;
    private const uint NotNow = 3;
    private const int PageSize = 10;
    private const int MostDeeds = 200;

    /// <summary>
    /// What the hall pays for cleaning a pool. A theft brings the pool's gold / ThiefShare, but no more than this.
    /// </summary>
    private const uint CleaningPay = 10_000;
    private const int TheftDivisor = 100;

    /// <summary>
    /// Every 30 seconds, each player in the hall has a chance of 1 in OneOf that a regular visits his pool: about every
    /// ten minutes, but at most VisitsADay times a day.
    /// </summary>
    private const int OneOf = 20;
    private const int VisitsADay = 10;

    /// <summary>
    /// The most thefts from a player's pool by all thieves together, both in a day and while he is away. One theft
    /// takes little, but anybody can have many accounts.
    /// </summary>
    private const int MostThefts = 10;

    private readonly LastAnswers m_Answers;

    public FishPools(Hall hall)
        : base(hall)
    {
        m_Answers = new(hall);
        hall.LeftTables += player =>
        {
            m_Answers.Forget(player);
            BoxOf(player.ID).Thefts = 0;
            Cut(player.State<PoolLog>());
        };
        OnPlayer<CL_Pkt_LoadSafeBox>(CMD_CL_LoadSafeBox, (player, cmd) =>
            player.Send(CMD_LC_LoadSafeBox, Describe(player, cmd.dwOtherUserID))
        );
        OnPlayer<CL_Pkt_FeedSafeBox>(CMD_CL_FeedSafeBox, (player, cmd) =>
            Answer(
                player,
                CMD_LC_FeedSafeBox,
                new LC_Pkt_FeedSafeBox(),
                cmd.dwOtherUserID,
                cmd.dwOtherUserID,
                TryFeed(player, cmd.dwOtherUserID, cmd.dwFeedGlobel)
            )
        );
        OnPlayer<CL_Pkt_SellSafeBox>(CMD_CL_SellSafeBox, (player, cmd) =>
            Answer(
                player,
                CMD_LC_SellSafeBox,
                new LC_Pkt_SellSafeBox(),
                player.ID,
                player.ID,
                TrySell(player, cmd.dwSellGlobel)
            )
        );
        OnPlayer<CL_Pkt_CleanSafeBox>(CMD_CL_CleanSafeBox, (player, cmd) =>
        {
            var result = !IsSomebody(cmd.dwOtherUserID) || !TakeTurn(player) ? NotNow : Done;
            if (result == Done)
                Clean(player.ID, cmd.dwOtherUserID);
            Answer(
                player,
                CMD_LC_CleanSafeBox,
                new LC_Pkt_CleanSafeBox { dwCleanGlobel = result == Done ? CleaningPay : 0 },
                cmd.dwOtherUserID,
                player.ID,
                result
            );
        });
        OnPlayer<CL_Pkt_StealSafeBox>(CMD_CL_StealSafeBox, (player, cmd) =>
        {
            var result =
                !IsSomebody(cmd.dwOtherUserID) || cmd.dwOtherUserID == player.ID ? NotNow
                : GoldOf(cmd.dwOtherUserID) <= Rules.CanStealingNum ? Empty
                : CanLose(cmd.dwOtherUserID) && TakeTurn(player) ? Done
                : NotNow;
            var loot = result == Done ? Steal(player.ID, cmd.dwOtherUserID) : 0;
            Answer(
                player,
                CMD_LC_StealSafeBox,
                new LC_Pkt_StealSafeBox { dwStealGlobel = loot },
                cmd.dwOtherUserID,
                player.ID,
                result
            );
        });
        OnPlayer<CL_Pkt_LoadSafeBoxLog>(CMD_CL_LoadSafeBoxLog, SendLog);
        Every(TimeSpan.FromSeconds(30), () =>
        {
            foreach (var player in hall.Entrance.Here)
                if (Hall.Chance.Next(OneOf) == 0 && player.Today<Turns>().Visits < VisitsADay)
                    DropIn(player);
        });
    }

    private tagTamselConfig Rules => Hall.Config.m_TamselConfig;

    private People People => Hall.Get<People>();

    /// <summary>The gold in somebody's pool, which his fish shows as its weight; 0 for an unknown user ID.</summary>
    public long GoldOf(uint owner) => IsSomebody(owner) ? BoxOf(owner).Gold : 0;

    /// <summary>
    /// Lets one of the hall's regulars visit a player's pool, to steal from it, clean it or add gold.
    /// </summary>
    public void DropIn(Player host)
    {
        var visitors = People
            .Regulars.Where(who => who.dwUserID != People.Pest && People.IsHere(who.dwUserID))
            .ToArray();
        if (visitors.Length == 0)
            return;
        var visitor = visitors[Hall.Chance.Next(visitors.Length)];
        host.Today<Turns>().Visits++;
        switch (Hall.Chance.Next(5))
        {
            case < 2 when CanLose(host.ID):
                Steal(visitor.dwUserID, host.ID);
                break;
            case 4:
                Clean(visitor.dwUserID, host.ID);
                break;
            default:
                Feed(visitor.dwUserID, host.ID, Rules.FeedMinNum * (uint)Hall.Chance.Next(1, 4), visitor.VipLevel);
                break;
        }
    }

    /// <param name="visited">The owner of the pool that the player visited.</param>
    /// <param name="changed">The owner of the pool whose gold the reply contains.</param>
    private void Answer(Player player, NetCmdType id, SafeBoxReply reply, uint visited, uint changed, uint result)
    {
        (reply.dwUserID, reply.dwOtherUserID, reply.nSafeBoxGlobel, reply.dwResult) = (
            player.ID,
            visited,
            GoldOf(changed),
            result
        );
        (reply.dwActionNum, reply.tmActionTime) = TurnsOf(player);
        m_Answers.Send(player, id, reply);
    }

    private bool IsSomebody(uint user) => user != 0 && People.Find(user) is not null;

    private PoolBox BoxOf(uint owner)
    {
        var row = Hall.BookFile.Find<PoolBox>(owner);
        Hall.BookFile.Watch(row);
        var box = (PoolBox)row.Value!;
        if (box.Gold < 0)
            box.Gold =
                Rules.FirstGold
                + (
                    Hall.Accounts.Find(owner) is null && People.Find(owner) is { } regular
                        ? regular.wLevel * regular.wLevel * 1000L
                        : 0
                );
        return box;
    }

    /// <summary>How often a player has stolen and cleaned today, and when he last did.</summary>
    private (uint Used, ulong Time) TurnsOf(Player player) =>
        (player.Today<Turns>().Sum, (ulong)ActedAt(BoxOf(player.ID)));

    /// <summary>
    /// When a pool's owner last stole or cleaned. 0 if that lies in the future: the machine's clock was ahead, and he
    /// shall not have to wait for that.
    /// </summary>
    private long ActedAt(PoolBox box) => box.ActedAt > Hall.Now ? 0 : box.ActedAt;

    private bool TakeTurn(Player player)
    {
        var turns = player.Today<Turns>();
        var box = BoxOf(player.ID);
        if (turns.Sum >= Rules.ActionCount || Hall.Now - ActedAt(box) < Rules.ActionTime)
            return false;
        turns.Sum++;
        box.ActedAt = Hall.Now;
        return true;
    }

    private LC_Pkt_LoadSafeBox Describe(Player asker, uint owner)
    {
        if (owner == 0 || People.Find(owner) is not { } role)
            return new()
            {
                dwUserID = asker.ID,
                dwOtherUserID = owner,
                nSafeBoxGlobel = -1,
            };
        var (used, time) = Hall.Accounts.Find(owner) is { } player ? TurnsOf(player) : default;
        return new()
        {
            dwUserID = asker.ID,
            dwOtherUserID = owner,
            nSafeBoxGlobel = GoldOf(owner),
            dwActionNum = used,
            tmActionTime = time,
            dwGameID = role.GameID,
            dwFaceID = role.dwFaceID,
            szNickName = role.NickName,
            byVipLevel = role.VipLevel,
        };
    }

    private uint TryFeed(Player player, uint owner, uint gold)
    {
        if (
            !IsSomebody(owner)
            || owner == player.ID
            || gold < Rules.FeedMinNum
            || gold > Rules.FeedMaxNum
            || player.Role.VipLevel < Rules.JoinVip
        )
            return NotNow;
        if (!player.Take(Goods.Gold, gold))
            return TooLittle;
        Hall.CountSpent(player, -Feed(player.ID, owner, gold, player.Role.VipLevel));
        return Done;
    }

    private uint TrySell(Player player, uint gold)
    {
        var box = BoxOf(player.ID);
        if (gold < Rules.SellMiniNum || gold > Rules.SellMaxNum || !player.HasRoom(Goods.Gold, gold))
            return NotNow;
        // The gold that each pool begins with can't be sold. Otherwise a player could create accounts and sell what
        // each is given.
        if (gold > box.Gold - Rules.FirstGold)
            return box.Gold <= Rules.FirstGold ? Empty : TooLittle;
        box.Gold -= gold;
        player.Give(Goods.Gold, gold);
        Note(player.ID, player.ID, SafeBox_Sell, gold);
        return Done;
    }

    /// <returns>The gold that was added, without the tax.</returns>
    private long Feed(uint feeder, uint owner, uint gold, byte vipLevel)
    {
        var rate = RoleTamsel.GetTaxRate(Hall.Config, Math.Max(vipLevel, People.Find(owner)!.VipLevel));
        var tax = (uint)((decimal)rate * gold);
        BoxOf(owner).Gold += gold - tax;
        Note(feeder, owner, SafeBox_FeedOther, gold - tax, tax);
        return gold - tax;
    }

    /// <summary>
    /// Cleans a pool. The hall pays for it, not the owner; the gold goes into the cleaner's own pool.
    /// </summary>
    private void Clean(uint cleaner, uint owner)
    {
        BoxOf(cleaner).Gold += CleaningPay;
        Note(cleaner, owner, SafeBox_Clean, CleaningPay);
    }

    private bool CanLose(uint owner) =>
        GoldOf(owner) > Rules.CanStealingNum
        && (
            Hall.Accounts.Find(owner) is not { } player
            || Math.Max(player.Today<Turns>().Thefts, BoxOf(owner).Thefts) < MostThefts
        );

    private uint Steal(uint thief, uint owner)
    {
        if (Hall.Accounts.Find(owner) is { } robbed)
            robbed.Today<Turns>().Thefts++;
        BoxOf(owner).Thefts++;
        var loot = (uint)Math.Min(BoxOf(owner).Gold / TheftDivisor, CleaningPay);
        BoxOf(owner).Gold -= loot;
        BoxOf(thief).Gold += loot;
        Note(thief, owner, SafeBox_Steal, loot);
        return loot;
    }

    private void Note(uint actor, uint owner, ESafeBoxActionType kind, uint gold, uint tax = 0)
    {
        Note(actor, isMine: true, new(owner, (uint)kind, gold, tax, Hall.Now));
        if (owner != actor)
            Note(owner, isMine: false, new(actor, (uint)kind, gold, tax, Hall.Now));
    }

    private void Note(uint whose, bool isMine, PoolDeed deed)
    {
        var box = BoxOf(whose);
        var latest = isMine ? box.Mine : box.Others;
        // Bots need no log. Older versions kept one for the regulars.
        if (Hall.Accounts.Find(whose) is not { } player)
        {
            latest.Clear();
            return;
        }
        latest.Add(deed);
        if (latest.Count < PageSize)
            return;
        var log = player.State<PoolLog>();
        (isMine ? log.Mine : log.Others).AddRange(latest);
        latest.Clear();
    }

    /// <summary>
    /// Removes the oldest entries of a log. Clients ask for entries by their position, which this changes, so it is
    /// only done when a player logs on or joins a fish room.
    /// </summary>
    private static void Cut(PoolLog log)
    {
        foreach (var deeds in (List<PoolDeed>[])[log.Mine, log.Others])
            deeds.RemoveRange(0, Math.Max(0, deeds.Count - MostDeeds));
    }

    private void SendLog(Player player, CL_Pkt_LoadSafeBoxLog cmd)
    {
        var box = BoxOf(player.ID);
        var log = player.State<PoolLog>();
        var deeds = cmd.dwOtherUserID == 0 ? log.Others.Concat(box.Others) : log.Mine.Concat(box.Mine);
        SSafeBoxLog[] page =
        [
            .. deeds
                .Skip((int)Math.Min(cmd.dwBeginLogID, int.MaxValue))
                .Take(PageSize)
                .Select(
                    (deed, i) =>
                    {
                        var other = People.Find(deed.With);
                        return new SSafeBoxLog
                        {
                            dwID = cmd.dwBeginLogID + (uint)i + 1,
                            dwUserID = deed.With,
                            dwGameID = other?.GameID ?? deed.With,
                            szNickName = other?.NickName ?? "",
                            dwActionGlobel = deed.Gold,
                            dwActionType = deed.Kind,
                            tmActionTime = (ulong)deed.Time,
                            dwTaxGlobel = deed.Tax,
                        };
                    }
                ),
        ];
        player.Send(
            CMD_LC_LoadSafeBoxLog,
            new LC_Pkt_LoadSafeBoxLog
            {
                dwUserID = player.ID,
                dwOtherUserID = cmd.dwOtherUserID,
                dwBeginLogID = cmd.dwBeginLogID,
                dwLogNum = (uint)page.Length,
                logs = page,
            }
        );
    }

    private sealed class Turns
    {
        /// <summary>How often the player has stolen and cleaned.</summary>
        public uint Sum { get; set; }

        /// <summary>Thefts from the player's own pool.</summary>
        public int Thefts { get; set; }

        /// <summary>Visits of regulars to the player's pool.</summary>
        public int Visits { get; set; }
    }
}
