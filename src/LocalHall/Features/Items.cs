using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Config.EItemType;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Players' money, which is kept in their records, and the items in their bags.</summary>
internal sealed class Items : Feature
{
    /// <summary>How many items of a kind a player can use at once.</summary>
    private const uint MostAtOnce = 1000;

    public Items(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_GetUserItem>(CMD_CL_GetUserItem, SendAll);
        OnPlayer<CL_Cmd_OnUseItem>(CMD_CL_OnUseItem, OnUseItem);
        OnUse(IT_Package, static (player, item, amount) =>
        {
            for (; amount > 0; amount--)
                player.GiveReward((ushort)item.ItemParam);
        });
        OnUse(IT_GlobelBag, static (player, item, amount) =>
        {
            for (; amount > 0; amount--)
                player.Give(Goods.Gold, item.ItemParam);
        });
        Every(TimeSpan.FromSeconds(10), () =>
        {
            foreach (var player in hall.Entrance.Here)
                DropExpired(player);
        });
    }

    public void Give(Player player, uint itemID, uint amount, uint minutes)
    {
        var item = Find(itemID);
        if (amount == 0)
            return;
        if (Balances.IsMoney(item.ItemTypeID))
        {
            var added = player.Balances.Add(amount, item.ItemTypeID);
            SendMoneyChange(player, item.ItemTypeID, added);
        }
        else if (Hall.Gifts.TryGetValue(item.ItemTypeID, out var give))
        {
            give(player, item, amount, minutes);
        }
        else
        {
            PutIntoBag(player, itemID, amount, minutes);
        }
    }

    public bool Take(Player player, uint itemID, uint amount)
    {
        var kind = Find(itemID).ItemTypeID;
        return Balances.IsMoney(kind) ? TakeMoney(player, kind, amount) : TakeFromBag(player, itemID, amount);
    }

    public bool HasRoom(Player player, uint itemID, ulong amount)
    {
        var kind = Find(itemID).ItemTypeID;
        return !Balances.IsMoney(kind) || player.Balances.HasRoom(amount, kind);
    }

    public uint Count(Player player, uint itemID)
    {
        var kind = Find(itemID).ItemTypeID;
        if (Balances.IsMoney(kind))
            return player.Balances.Count(kind);

        var things = BagOf(player).Things.Where(thing => thing.ItemID == itemID);
        return (uint)Math.Min(uint.MaxValue, things.Sum(static thing => thing.ItemSum));
    }

    private bool TakeMoney(Player player, EItemType kind, uint amount)
    {
        if (!player.Balances.Take(amount, kind))
            return false;
        SendMoneyChange(player, kind, -(long)amount);
        if (kind == IT_Globel)
            Hall.CountSpent(player, amount);
        return true;
    }

    private bool TakeFromBag(Player player, uint itemID, uint amount)
    {
        if (Count(player, itemID) < amount)
            return false;
        // Takes first what expires soonest. EndTime is 0 for items that never expire.
        var things = BagOf(player).Things.FindAll(thing => thing.ItemID == itemID);
        var soonestFirst = things.OrderBy(static thing => thing.EndTime == 0 ? long.MaxValue : thing.EndTime);
        var missing = amount;
        foreach (var thing in soonestFirst)
            missing -= TakeUpTo(player, thing, missing);
        return true;
    }

    private tagItemConfig Find(uint itemID) =>
        Hall.Config.m_ItemInfo.m_ItemMap.GetValueOrDefault(itemID)
        ?? throw new ArgumentException($"There is no item {itemID}.");

    /// <summary>
    /// Informs the player that his money has changed. A change of gold is also shown to the others at his fish table.
    /// </summary>
    private void SendMoneyChange(Player player, EItemType kind, long change)
    {
        if (change != 0)
            player.Balances.Tell(kind, change, (id, cmd) =>
            {
                player.Send(id, cmd);
                if (cmd is LC_Cmd_ChangeRoleGlobe gold)
                    Hall.Rooms.ShowGold(player, gold.dwGlobeNum);
            });
    }

    private Bag BagOf(Player player)
    {
        DropExpired(player);
        return player.State<Bag>();
    }

    private void DropExpired(Player player)
    {
        var things = player.State<Bag>().Things;
        var expired = things.FindAll(thing => thing.EndTime != 0 && thing.EndTime <= Hall.Now);
        foreach (var thing in expired)
            TakeUpTo(player, thing, thing.ItemSum);
    }

    private void SendAll(Player player, CL_Cmd_GetUserItem _)
    {
        var things = BagOf(player).Things;
        player.SendList(CMD_LC_GetUserItem, things, static (states, page) => new LC_Cmd_GetUserItem
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    /// <summary>
    /// Puts items into the player's bag. Those of a kind that he keeps for ever are all in one entry.
    /// </summary>
    /// <param name="minutes">How long the player keeps the items; 0 for ever.</param>
    private void PutIntoBag(Player player, uint itemID, uint amount, uint minutes)
    {
        var bag = BagOf(player);
        var isForEver = minutes == 0;
        tagItemInfo? same = null;
        if (isForEver)
            same = bag.Things.Find(thing => thing.ItemID == itemID && thing.EndTime == 0);
        if (same is not null)
        {
            same.ItemSum = Sums.AddUpToMax(same.ItemSum, amount);
            player.Send(
                CMD_LC_ChangeUserItem,
                new LC_Cmd_ChangeUserItem { ItemOnlyID = same.ItemOnlyID, ItemSum = same.ItemSum }
            );
            return;
        }
        var endTime = 0L;
        if (!isForEver)
            endTime = Hall.Now + (minutes * 60L);
        bag.LastID++;
        var thing = new tagItemInfo
        {
            ItemOnlyID = bag.LastID,
            ItemID = itemID,
            ItemSum = amount,
            EndTime = endTime,
        };
        bag.Things.Add(thing);
        player.Send(CMD_LC_AddUserItem, new LC_Cmd_AddUserItem { ItemInfo = thing });
    }

    /// <summary>Takes up to this many items of one entry in the player's bag.</summary>
    /// <returns>The number of items taken, which is lower than <paramref name="amount"/> if there were fewer.</returns>
    private static uint TakeUpTo(Player player, tagItemInfo thing, uint amount)
    {
        if (amount == 0)
            return 0;
        if (thing.ItemSum > amount)
        {
            thing.ItemSum -= amount;
            player.Send(
                CMD_LC_ChangeUserItem,
                new LC_Cmd_ChangeUserItem { ItemOnlyID = thing.ItemOnlyID, ItemSum = thing.ItemSum }
            );
            return amount;
        }
        player.State<Bag>().Things.Remove(thing);
        player.Send(CMD_LC_DelUserItem, new LC_Cmd_DelUserItem { ItemOnlyID = thing.ItemOnlyID });
        return thing.ItemSum;
    }

    private void OnUseItem(Player player, CL_Cmd_OnUseItem cmd)
    {
        var isUsed = TryUse(player, cmd.ItemOnlyID, cmd.ItemSum);
        player.Send(CMD_LC_OnUseItem, new LC_Cmd_OnUseItem
        {
            Result = isUsed,
            ItemOnlyID = cmd.ItemOnlyID,
            ItemID = cmd.ItemID,
            ItemSum = cmd.ItemSum,
        });
    }

    /// <summary>Uses items of one entry in the player's bag. If that isn't possible, they stay there.</summary>
    private bool TryUse(Player player, uint onlyID, uint amount)
    {
        var thing = BagOf(player).Things.Find(thing => thing.ItemOnlyID == onlyID);
        if (thing is null || thing.ItemSum < amount)
            return false;
        if (amount is 0 or > MostAtOnce)
            return false;
        var item = Find(thing.ItemID);
        if (!Hall.Uses.TryGetValue(item.ItemTypeID, out var use))
            return false;
        if (item.ItemTypeID == IT_GlobelBag)
        {
            var gold = (ulong)item.ItemParam * amount;
            if (!player.HasRoom(Goods.Gold, gold))
                return false;
        }
        if (item.ItemTypeID == IT_MonthCard)
        {
            // A month card from the bag can't extend a running one; only cards bought for money do. If the player uses
            // several at once, the second would have to extend the first.
            var wouldExtendCard = amount > 1 || Hall.Get<MonthCards>().IsRunning(player);
            if (wouldExtendCard)
                return false;
        }
        TakeUpTo(player, thing, amount);
        use(player, item, amount);
        return true;
    }

    private sealed class Bag
    {
        public uint LastID { get; set; }

        public List<tagItemInfo> Things { get; } = [];
    }
}
