using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>A player or bot at a table with a banker.</summary>
internal sealed class BankerGuest<T>(T info, Player? player, int areas)
    where T : BankerRoleInfo, new()
{
    /// <summary>
    /// The guest as the others see him. GlobelSum is a bot's gold; for a player, it is the gold that the others were
    /// told last.
    /// </summary>
    public T Info
    {
        get
        {
            if (player?.Role is { } role)
            {
                info.dwFaceID = role.dwFaceID;
                info.NickName = role.NickName;
                info.VipLevel = role.VipLevel;
            }
            return info;
        }
    }

    /// <summary>
    /// The guest's entry in the list of players without a VIP seat. While a result is being shown, it contains his gold
    /// from before, so that it doesn't give the result away.
    /// </summary>
    public T Listed =>
        new()
        {
            dwUserID = ID,
            dwFaceID = Info.dwFaceID,
            NickName = Info.NickName,
            VipLevel = Info.VipLevel,
            GlobelSum = GoldBefore ?? Gold,
        };

    public Player? Player => player;

    public uint ID => info.dwUserID;

    public uint[] Bets { get; } = new uint[areas];

    public long BetSum => Bets.Sum(static bet => (long)bet);

    /// <summary>Fee for this round, paid with the first bet.</summary>
    public uint Fee { get; set; }

    /// <summary>
    /// What the round pays the guest, his bets included. It is added to his gold after the result has been sent to
    /// everybody.
    /// </summary>
    public long Payment { get; set; }

    /// <summary>
    /// The guest's gold before the result that is being shown. Null while bets are open, and for a guest who came after
    /// the result.
    /// </summary>
    public uint? GoldBefore { get; set; }

    /// <summary>
    /// False for a player who has left but still has bets on the table or is the banker, and for one whose position in
    /// the queue is kept.
    /// </summary>
    public bool IsHere { get; set; } = true;

    /// <summary>When the kept position in the queue expires, as a value of <see cref="GlobalTimer.Ticks"/>.</summary>
    public long KeptUntil { get; set; }

    /// <summary>When a bot will bet in this round, as values of <see cref="GlobalTimer.Ticks"/>.</summary>
    public Queue<long> BetTimes { get; } = [];

    /// <summary>The guest's gold at this moment, which others may not have been told yet.</summary>
    public uint Gold => player?.Balances.Gold ?? info.GlobelSum;

    /// <summary>What the guest's gold will be once <see cref="Payment"/> has been added.</summary>
    public uint GoldAfter => (uint)Math.Clamp(Gold + Payment, 0, uint.MaxValue);

    /// <summary>What the guest wins in this round; negative if he loses.</summary>
    public long Gain => Payment - BetSum - Fee;

    /// <summary>
    /// Adds <paramref name="amount"/> to the guest's gold or, if it is negative, takes it. Never takes more than he
    /// has, nor gold that a player may still have to pay for open bets.
    /// </summary>
    public void Pay(long amount)
    {
        // Unlike Gold, Count leaves out what a player may still have to pay for open bets.
        long available = player?.Count(Goods.Gold) ?? Gold;
        var change = Math.Clamp(amount, -available, uint.MaxValue - Gold);
        if (player is null)
            info.GlobelSum = (uint)(info.GlobelSum + change);
        else if (change > 0)
            player.Give(Goods.Gold, (uint)change);
        else if (change < 0)
            player.Take(Goods.Gold, (uint)-change);
    }
}
