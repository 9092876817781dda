using Dorvane.Client.Config;
using Dorvane.Client.Games.FishPool;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Games.FishPool.ESafeBoxActionType;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.FishPool;

/// <summary>Everybody's pool: gold that others can add to and steal from. The hall's regulars have theirs, and drop in on players.</summary>
public sealed class FishPools : Feature
{
    private const uint Done = 0, TooLittle = 1, Empty = 2, NotNow = 3;
    private const int PageSize = 10, MostDeeds = 200;

    /// <summary>No theft brings more.</summary>
    private const uint CleaningPay = 10_000;
    private const int ThiefShare = 100;

    /// <summary>Somebody drops in on a player every ten minutes or so, and not all day long.</summary>
    private const int OneOf = 20, VisitsADay = 10;

    /// <summary>By all thieves together, in a day and while the owner is away. Each takes little, but anybody can be many.</summary>
    private const int MostThefts = 10;

    private readonly LastAnswers m_Answers;

    public FishPools(Hall hall) : base(hall)
    {
        m_Answers = new(hall);
        hall.LeftTables += player =>
        {
            m_Answers.Forget(player);
            BoxOf(player.ID).Thefts = 0;
            Cut(player.State<PoolLog>());
        };
        OnPlayer<CL_Pkt_LoadSafeBox>(CMD_CL_LoadSafeBox, (player, cmd) => player.Send(CMD_LC_LoadSafeBox, Describe(player, cmd.dwOtherUserID)));
        OnPlayer<CL_Pkt_FeedSafeBox>(CMD_CL_FeedSafeBox, (player, cmd) =>
            Answer(player, CMD_LC_FeedSafeBox, new LC_Pkt_FeedSafeBox(), cmd.dwOtherUserID, cmd.dwOtherUserID, TryFeed(player, cmd.dwOtherUserID, cmd.dwFeedGlobel)));
        OnPlayer<CL_Pkt_SellSafeBox>(CMD_CL_SellSafeBox, (player, cmd) =>
            Answer(player, CMD_LC_SellSafeBox, new LC_Pkt_SellSafeBox(), player.ID, player.ID, TrySell(player, cmd.dwSellGlobel)));
        OnPlayer<CL_Pkt_CleanSafeBox>(CMD_CL_CleanSafeBox, (player, cmd) =>
        {
            var result = !IsSomebody(cmd.dwOtherUserID) || !TakeTurn(player) ? NotNow : Done;
            if (result == Done)
                Clean(player.ID, cmd.dwOtherUserID);
            Answer(player, CMD_LC_CleanSafeBox, new LC_Pkt_CleanSafeBox { dwCleanGlobel = result == Done ? CleaningPay : 0 }, cmd.dwOtherUserID, player.ID, result);
        });
        OnPlayer<CL_Pkt_StealSafeBox>(CMD_CL_StealSafeBox, (player, cmd) =>
        {
            var result = !IsSomebody(cmd.dwOtherUserID) || cmd.dwOtherUserID == player.ID ? NotNow
                : GoldOf(cmd.dwOtherUserID) <= Rules.CanStealingNum ? Empty
                : CanLose(cmd.dwOtherUserID) && TakeTurn(player) ? Done : NotNow;
            var loot = result == Done ? Steal(player.ID, cmd.dwOtherUserID) : 0;
            Answer(player, CMD_LC_StealSafeBox, new LC_Pkt_StealSafeBox { dwStealGlobel = loot }, cmd.dwOtherUserID, player.ID, result);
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

    /// <summary>What somebody's fish weighs in gold.</summary>
    public long GoldOf(uint owner) => IsSomebody(owner) ? BoxOf(owner).Gold : 0;

    /// <summary>One of the regulars does what players do.</summary>
    public void DropIn(Player host)
    {
        var visitors = People.Regulars.Where(who => who.dwUserID != People.Pest && People.IsHere(who.dwUserID)).ToArray();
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

    /// <param name="visited">Whose pool he was at.</param>
    /// <param name="changed">Whose gold the answer tells.</param>
    private void Answer(Player player, NetCmdType id, SafeBoxReply reply, uint visited, uint changed, uint result)
    {
        (reply.dwUserID, reply.dwOtherUserID, reply.nSafeBoxGlobel, reply.dwResult) = (player.ID, visited, GoldOf(changed), result);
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
            box.Gold = Rules.FirstGold + (Hall.Accounts.Find(owner) is null && People.Find(owner) is { } regular ? regular.wLevel * regular.wLevel * 1000L : 0);
        return box;
    }

    /// <summary>How often he has stolen and cleaned today, and when he did so last.</summary>
    private (uint Used, ulong Time) TurnsOf(Player player) => (player.Today<Turns>().Sum, (ulong)ActedAt(BoxOf(player.ID)));

    /// <summary>The machine's clock may have been ahead: what he did then holds nobody up now.</summary>
    private long ActedAt(PoolBox box) => box.ActedAt > Hall.Now ? 0 : box.ActedAt;

    private bool TakeTurn(Player player)
    {
        var (turns, box) = (player.Today<Turns>(), BoxOf(player.ID));
        if (turns.Sum >= Rules.ActionCount || Hall.Now - ActedAt(box) < Rules.ActionTime)
            return false;
        turns.Sum++;
        box.ActedAt = Hall.Now;
        return true;
    }

    private LC_Pkt_LoadSafeBox Describe(Player asker, uint owner)
    {
        if (owner == 0 || People.Find(owner) is not { } role)
            return new() { dwUserID = asker.ID, dwOtherUserID = owner, nSafeBoxGlobel = -1 };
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
        if (!IsSomebody(owner) || owner == player.ID || gold < Rules.FeedMinNum || gold > Rules.FeedMaxNum || player.Role.VipLevel < Rules.JoinVip)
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
        // Or somebody makes himself accounts, and sells what each is given.
        if (gold > box.Gold - Rules.FirstGold)
            return box.Gold <= Rules.FirstGold ? Empty : TooLittle;
        box.Gold -= gold;
        player.Give(Goods.Gold, gold);
        Note(player.ID, player.ID, SafeBox_Sell, gold);
        return Done;
    }

    /// <returns>What has arrived.</returns>
    private long Feed(uint feeder, uint owner, uint gold, byte vipLevel)
    {
        var rate = RoleTamsel.GetTaxRate(Hall.Config, Math.Max(vipLevel, People.Find(owner)!.VipLevel));
        var tax = (uint)((decimal)rate * gold);
        BoxOf(owner).Gold += gold - tax;
        Note(feeder, owner, SafeBox_FeedOther, gold - tax, tax);
        return gold - tax;
    }

    /// <summary>The house pays him for it.</summary>
    private void Clean(uint cleaner, uint owner)
    {
        BoxOf(cleaner).Gold += CleaningPay;
        Note(cleaner, owner, SafeBox_Clean, CleaningPay);
    }

    private bool CanLose(uint owner) => GoldOf(owner) > Rules.CanStealingNum &&
        (Hall.Accounts.Find(owner) is not { } player || Math.Max(player.Today<Turns>().Thefts, BoxOf(owner).Thefts) < MostThefts);

    private uint Steal(uint thief, uint owner)
    {
        if (Hall.Accounts.Find(owner) is { } robbed)
            robbed.Today<Turns>().Thefts++;
        BoxOf(owner).Thefts++;
        var loot = (uint)Math.Min(BoxOf(owner).Gold / ThiefShare, CleaningPay);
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
        // Nobody reads the logs of the regulars. Halls used to keep them.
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

    /// <summary>A client counts what it has had, so old ones go only when somebody begins anew.</summary>
    private static void Cut(PoolLog log)
    {
        foreach (var deeds in (List<PoolDeed>[])[log.Mine, log.Others])
            deeds.RemoveRange(0, Math.Max(0, deeds.Count - MostDeeds));
    }

    private void SendLog(Player player, CL_Pkt_LoadSafeBoxLog cmd)
    {
        var (box, log) = (BoxOf(player.ID), player.State<PoolLog>());
        var deeds = cmd.dwOtherUserID == 0 ? log.Others.Concat(box.Others) : log.Mine.Concat(box.Mine);
        SSafeBoxLog[] page = [.. deeds.Skip((int)Math.Min(cmd.dwBeginLogID, int.MaxValue)).Take(PageSize).Select((deed, i) =>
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
        })];
        player.Send(CMD_LC_LoadSafeBoxLog, new LC_Pkt_LoadSafeBoxLog
        {
            dwUserID = player.ID,
            dwOtherUserID = cmd.dwOtherUserID,
            dwBeginLogID = cmd.dwBeginLogID,
            dwLogNum = (uint)page.Length,
            logs = page,
        });
    }

    private sealed class Turns
    {
        /// <summary>Thefts and cleanings.</summary>
        public uint Sum { get; set; }

        /// <summary>At his own pool.</summary>
        public int Thefts { get; set; }

        /// <summary>Of regulars, at his pool.</summary>
        public int Visits { get; set; }
    }
}
