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
public sealed partial class FishPools : Feature
{
    /// <summary>Results of a player's request.</summary>
    private const uint Done = 0;
    private const uint TooLittle = 1;
    private const uint Empty = 2;
    private const uint NotNow = 3;

    private const int PageSize = 10;
    private const int MostLogEntries = 200;

    /// <summary>What the hall pays for cleaning a pool.</summary>
    private const uint CleaningPay = 10_000;

    /// <summary>A theft brings the pool's gold / TheftDivisor, but no more than MostLoot.</summary>
    private const int TheftDivisor = 100;
    private const uint MostLoot = CleaningPay;

    /// <summary>
    /// Every 30 seconds, each player in the hall has a chance of 1 in VisitOdds that a regular visits his pool: about
    /// every ten minutes, but at most VisitsADay times a day.
    /// </summary>
    private const int VisitOdds = 20;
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
        hall.LeftTables += OnLeftTables;
        OnPlayer<CL_Pkt_LoadSafeBox>(CMD_CL_LoadSafeBox, (player, cmd) =>
            player.Send(CMD_LC_LoadSafeBox, Describe(player, cmd.dwOtherUserID))
        );
        OnPlayer<CL_Pkt_FeedSafeBox>(CMD_CL_FeedSafeBox, OnFeed);
        OnPlayer<CL_Pkt_SellSafeBox>(CMD_CL_SellSafeBox, OnSell);
        OnPlayer<CL_Pkt_CleanSafeBox>(CMD_CL_CleanSafeBox, OnClean);
        OnPlayer<CL_Pkt_StealSafeBox>(CMD_CL_StealSafeBox, OnSteal);
        OnPlayer<CL_Pkt_LoadSafeBoxLog>(CMD_CL_LoadSafeBoxLog, SendLog);
        Every(TimeSpan.FromSeconds(30), SendVisitors);
    }

    private tagTamselConfig Rules => Hall.Config.m_TamselConfig;

    private People People => Hall.Get<People>();

    /// <summary>The gold in somebody's pool, which his fish shows as its weight; 0 for an unknown user ID.</summary>
    public long GoldOf(uint owner) => HasPool(owner) ? BoxOf(owner).Gold : 0;

    private void OnLeftTables(Player player)
    {
        m_Answers.Forget(player);
        BoxOf(player.ID).Thefts = 0;
        ShortenLogs(player.State<PoolLog>());
    }

    private void SendVisitors()
    {
        foreach (var player in Hall.Entrance.Here)
        {
            var isDrawn = Hall.Chance.Next(VisitOdds) == 0;
            if (isDrawn && player.Today<Turns>().Visits < VisitsADay)
                DropIn(player);
        }
    }

    /// <summary>
    /// Lets one of the hall's regulars visit a player's pool, to steal from it, clean it or add gold.
    /// </summary>
    public void DropIn(Player host)
    {
        tagRoleInfo[] visitors = [.. People.Regulars.Where(MayVisit)];
        if (visitors.Length == 0)
            return;
        var visitor = visitors[Hall.Chance.Next(visitors.Length)];
        host.Today<Turns>().Visits++;
        // Two in five visitors steal and one cleans; the others, and thieves who find nothing to take, add gold.
        var plan = Hall.Chance.Next(5);
        if (plan < 2 && CanBeRobbed(host.ID))
            Steal(visitor.dwUserID, host.ID);
        else if (plan == 4)
            Clean(visitor.dwUserID, host.ID);
        else
        {
            var gold = Rules.FeedMinNum * (uint)Hall.Chance.Next(1, 4);
            Feed(visitor.dwUserID, host.ID, gold, visitor.VipLevel);
        }

        // The pest advertises cheap gold, so players have him blocked from the start.
        bool MayVisit(tagRoleInfo regular) => regular.dwUserID != People.Pest && People.IsHere(regular.dwUserID);
    }

    private void OnFeed(Player player, CL_Pkt_FeedSafeBox cmd)
    {
        var owner = cmd.dwOtherUserID;
        var result = TryFeed(player, owner, cmd.dwFeedGlobel);
        Answer(player, CMD_LC_FeedSafeBox, new LC_Pkt_FeedSafeBox(), visited: owner, changed: owner, result);
    }

    private void OnSell(Player player, CL_Pkt_SellSafeBox cmd)
    {
        var result = TrySell(player, cmd.dwSellGlobel);
        Answer(player, CMD_LC_SellSafeBox, new LC_Pkt_SellSafeBox(), visited: player.ID, changed: player.ID, result);
    }

    private void OnClean(Player player, CL_Pkt_CleanSafeBox cmd)
    {
        var owner = cmd.dwOtherUserID;
        var isGranted = false;
        if (HasPool(owner))
            isGranted = UseTurn(player);
        if (isGranted)
            Clean(player.ID, owner);
        var reply = new LC_Pkt_CleanSafeBox { dwCleanGlobel = isGranted ? CleaningPay : 0 };
        var result = isGranted ? Done : NotNow;
        Answer(player, CMD_LC_CleanSafeBox, reply, visited: owner, changed: player.ID, result);
    }

    private void OnSteal(Player player, CL_Pkt_StealSafeBox cmd)
    {
        var owner = cmd.dwOtherUserID;
        var result = UseTurnToSteal(player, owner);
        var reply = new LC_Pkt_StealSafeBox();
        if (result == Done)
            reply.dwStealGlobel = Steal(player.ID, owner);
        Answer(player, CMD_LC_StealSafeBox, reply, visited: owner, changed: player.ID, result);
    }

    private uint UseTurnToSteal(Player player, uint owner)
    {
        if (!HasPool(owner) || owner == player.ID)
            return NotNow;
        if (GoldOf(owner) <= Rules.CanStealingNum)
            return Empty;
        if (!CanBeRobbed(owner))
            return NotNow;
        return UseTurn(player) ? Done : NotNow;
    }

    /// <param name="visited">The owner of the pool that the player visited.</param>
    /// <param name="changed">The owner of the pool whose gold the reply contains.</param>
    private void Answer(Player player, NetCmdType id, SafeBoxReply reply, uint visited, uint changed, uint result)
    {
        reply.dwUserID = player.ID;
        reply.dwOtherUserID = visited;
        reply.nSafeBoxGlobel = GoldOf(changed);
        reply.dwResult = result;
        (reply.dwActionNum, reply.tmActionTime) = TurnsOf(player);
        m_Answers.Send(player, id, reply);
    }

    private bool HasPool(uint user) => user != 0 && People.Find(user) is not null;

    private PoolBox BoxOf(uint owner)
    {
        var row = Hall.BookFile.Find<PoolBox>(owner);
        Hall.BookFile.Watch(row);
        var box = (PoolBox)row.Value!;
        var isNew = box.Gold < 0;
        if (isNew)
            box.Gold = FirstGoldOf(owner);
        return box;
    }

    /// <summary>What a pool begins with. That of a regular depends on his level.</summary>
    private long FirstGoldOf(uint owner)
    {
        if (Hall.Accounts.Find(owner) is not null || People.Find(owner) is not { } regular)
            return Rules.FirstGold;
        return Rules.FirstGold + (regular.wLevel * regular.wLevel * 1000L);
    }

    private LC_Pkt_LoadSafeBox Describe(Player asker, uint owner)
    {
        // An amount of -1 tells the client that there is no such pool.
        if (owner == 0 || People.Find(owner) is not { } role)
            return new()
            {
                dwUserID = asker.ID,
                dwOtherUserID = owner,
                nSafeBoxGlobel = -1,
            };
        // Regulars have no turns.
        (uint Used, ulong Time) turns = default;
        if (Hall.Accounts.Find(owner) is { } player)
            turns = TurnsOf(player);
        return new()
        {
            dwUserID = asker.ID,
            dwOtherUserID = owner,
            nSafeBoxGlobel = GoldOf(owner),
            dwActionNum = turns.Used,
            tmActionTime = turns.Time,
            dwGameID = role.GameID,
            dwFaceID = role.dwFaceID,
            szNickName = role.NickName,
            byVipLevel = role.VipLevel,
        };
    }

    private uint TryFeed(Player player, uint owner, uint gold)
    {
        if (!HasPool(owner) || owner == player.ID || player.Role.VipLevel < Rules.JoinVip)
            return NotNow;
        if (gold < Rules.FeedMinNum || gold > Rules.FeedMaxNum)
            return NotNow;
        if (!player.Take(Goods.Gold, gold))
            return TooLittle;

        var goldWithoutTax = Feed(player.ID, owner, gold, player.Role.VipLevel);
        // Take has counted all of the gold as spent, but only the tax is. The rest is subtracted again.
        Hall.CountSpent(player, -goldWithoutTax);
        return Done;
    }

    private uint TrySell(Player player, uint gold)
    {
        var box = BoxOf(player.ID);
        if (gold < Rules.SellMiniNum || gold > Rules.SellMaxNum || !player.HasRoom(Goods.Gold, gold))
            return NotNow;
        // The gold that each pool begins with can't be sold. Otherwise a player could create accounts and sell what
        // each is given.
        var sellable = box.Gold - Rules.FirstGold;
        if (gold > sellable)
            return sellable <= 0 ? Empty : TooLittle;
        box.Gold -= gold;
        player.Give(Goods.Gold, gold);
        AddToLogs(player.ID, player.ID, SafeBox_Sell, gold);
        return Done;
    }

    /// <returns>The gold that was added, without the tax.</returns>
    private long Feed(uint feeder, uint owner, uint gold, byte vipLevel)
    {
        var higherVipLevel = Math.Max(vipLevel, People.Find(owner)!.VipLevel);
        var rate = RoleTamsel.GetTaxRate(Hall.Config, higherVipLevel);
        var tax = (uint)((decimal)rate * gold);
        var added = gold - tax;
        BoxOf(owner).Gold += added;
        AddToLogs(feeder, owner, SafeBox_FeedOther, added, tax);
        return added;
    }

    /// <summary>
    /// Cleans a pool. The hall pays for it, not the owner; the gold goes into the cleaner's own pool.
    /// </summary>
    private void Clean(uint cleaner, uint owner)
    {
        BoxOf(cleaner).Gold += CleaningPay;
        AddToLogs(cleaner, owner, SafeBox_Clean, CleaningPay);
    }

    private bool CanBeRobbed(uint owner)
    {
        if (GoldOf(owner) <= Rules.CanStealingNum)
            return false;
        if (Hall.Accounts.Find(owner) is not { } player)
            return true;
        return player.Today<Turns>().Thefts < MostThefts && BoxOf(owner).Thefts < MostThefts;
    }

    private uint Steal(uint thief, uint owner)
    {
        if (Hall.Accounts.Find(owner) is { } robbed)
            robbed.Today<Turns>().Thefts++;
        BoxOf(owner).Thefts++;
        var loot = (uint)Math.Min(BoxOf(owner).Gold / TheftDivisor, MostLoot);
        BoxOf(owner).Gold -= loot;
        BoxOf(thief).Gold += loot;
        AddToLogs(thief, owner, SafeBox_Steal, loot);
        return loot;
    }
}
