namespace Dorvane.LocalHall.Games.BossHunt;

/// <summary>What a player has done in one hunt.</summary>
internal sealed class HuntRecord
{
    /// <summary>When the hunt began, in seconds since 1970. Only set in records of older versions.</summary>
    public long Hunt { get; set; }

    /// <summary>Gold that the player has spent during the hunt.</summary>
    public long Spent { get; set; }

    /// <summary>Harpoons that he has thrown.</summary>
    public int Thrown { get; set; }
}

/// <summary>What a player has won in the hunts of one day.</summary>
internal sealed class HuntPrizes
{
    public long Gold { get; set; }
}
