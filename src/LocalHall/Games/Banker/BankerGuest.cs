using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>Somebody at a table with a banker: a player, or a bot.</summary>
internal sealed class BankerGuest<T>(T info, Player? player, int areas) where T : BankerRoleInfo, new()
{
    /// <summary>As the others see him. Its gold is what they were told last.</summary>
    public T Info
    {
        get
        {
            if (player?.Role is { } role)
                (info.dwFaceID, info.NickName, info.VipLevel) = (role.dwFaceID, role.NickName, role.VipLevel);
            return info;
        }
    }

    /// <summary>As the list of all players has him: his gold doesn't tell a result that is still being shown.</summary>
    public T Listed => new() { dwUserID = ID, dwFaceID = Info.dwFaceID, NickName = Info.NickName, VipLevel = Info.VipLevel, GlobelSum = GoldBefore ?? Gold };

    public Player? Player => player;

    public uint ID => info.dwUserID;

    public uint[] Bets { get; } = new uint[areas];

    public long BetSum => Bets.Sum(static bet => (long)bet);

    /// <summary>He paid for his place in this round.</summary>
    public uint Fee { get; set; }

    /// <summary>What the round brings him, his bets included; it is his when the others have heard of the result.</summary>
    public long Payment { get; set; }

    /// <summary>His gold before the result that is being shown; null while bets are open.</summary>
    public uint? GoldBefore { get; set; }

    /// <summary>False for a player who left while his bets lie on the table, or whose place in line is kept.</summary>
    public bool IsHere { get; set; } = true;

    /// <summary>Until when his place in line waits for him, by the hall's clock.</summary>
    public long KeptUntil { get; set; }

    /// <summary>Milliseconds of the hall's clock at which a bot bets.</summary>
    public Queue<long> Plans { get; } = [];

    /// <summary>The gold that he really has.</summary>
    public uint Gold => player?.Balances.Gold ?? info.GlobelSum;

    /// <summary>What he will have when the round is paid.</summary>
    public uint GoldAfter => (uint)Math.Clamp(Gold + Payment, 0, uint.MaxValue);

    /// <summary>What the round has changed for him.</summary>
    public long Gain => Payment - BetSum - Fee;

    /// <summary>Nobody pays more than he has and owes nobody else.</summary>
    public void Pay(long amount)
    {
        var change = Math.Clamp(amount, -(long)(player?.Count(Goods.Gold) ?? Gold), uint.MaxValue - Gold);
        if (player is null)
            info.GlobelSum = (uint)(info.GlobelSum + change);
        else if (change > 0)
            player.Give(Goods.Gold, (uint)change);
        else if (change < 0)
            player.Take(Goods.Gold, (uint)-change);
    }
}
