using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>Somebody at a table with a banker: a player, or a bot.</summary>
internal sealed class BankerGuest<T>(T info, Player? player, int areas) where T : BankerRoleInfo
{
    /// <summary>As the others see him. Its gold is what they were told last.</summary>
    public T Info => info;

    public Player? Player => player;

    public uint ID => info.dwUserID;

    public uint[] Bets { get; } = new uint[areas];

    public long BetSum => Bets.Sum(static bet => (long)bet);

    /// <summary>He paid for his place in this round.</summary>
    public uint Fee { get; set; }

    /// <summary>What the round brings him, his bets included; it is his when the others have heard of the result.</summary>
    public long Payment { get; set; }

    /// <summary>False for a player who left while his bets lie on the table.</summary>
    public bool IsHere { get; set; } = true;

    /// <summary>Milliseconds of the hall's clock at which a bot bets.</summary>
    public Queue<long> Plans { get; } = [];

    /// <summary>The gold that he really has.</summary>
    public uint Gold => player?.Count(Goods.Gold) ?? info.GlobelSum;

    /// <summary>What he will have when the round is paid.</summary>
    public uint GoldAfter => (uint)Math.Clamp(Gold + Payment, 0, uint.MaxValue);

    /// <summary>What the round has changed for him.</summary>
    public long Gain => Payment - BetSum - Fee;

    /// <summary>Nobody owes more than he has.</summary>
    public void Pay(long amount)
    {
        var change = Math.Clamp(amount, -(long)Gold, uint.MaxValue - Gold);
        if (player is null)
            info.GlobelSum = (uint)(info.GlobelSum + change);
        else if (change > 0)
            player.Give(Goods.Gold, (uint)change);
        else if (change < 0)
            player.Take(Goods.Gold, (uint)-change);
    }
}
