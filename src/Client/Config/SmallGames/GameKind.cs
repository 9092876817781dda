namespace Dorvane.Client.Config;

/// <summary>
/// The sub-games that the lobby can list. The server and the configuration tables refer to them by these numbers.
/// </summary>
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
