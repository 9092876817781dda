namespace Dorvane.Client.Config;

/// <summary>The sub-games.</summary>
public enum GameKind
{
    GameKind_Sumbalo,
    GameKind_Vantrel,
    GameKind_QuibVault,
    GameKind_Pexford,
    GameKind_PloomReels,
    GameKind_TrovLegend,
    GmaeKind_Fish,
    GameKind_Wendrel,
    GameKind_Skellan,
    End,
}
