namespace Dorvane.Client.Player;

/// <summary>What players are ranked by.</summary>
public enum RankType : byte
{
    Level_Rank = 1,
    Gold_Rank,
    Achievement_Rank,
    Medal_Rank,
    Enchantment_Rank,
    Tamsel_Rank,
    Quorvik_Rank,
    Rand_Max,
}
