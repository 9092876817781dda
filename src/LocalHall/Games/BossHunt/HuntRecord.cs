namespace Dorvane.LocalHall.Games.BossHunt;

/// <summary>A player in one hunt.</summary>
internal sealed class HuntRecord
{
    /// <summary>When it began, in what older halls have written.</summary>
    public long Hunt { get; set; }

    public long Spent { get; set; }

    public int Thrown { get; set; }
}

/// <summary>Of one day.</summary>
internal sealed class HuntPrizes
{
    public long Gold { get; set; }
}
