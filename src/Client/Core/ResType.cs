namespace Dorvane.Client.Core;

/// <summary>
/// The resource packs. These names are also those of the built-in folders, and part of the packs' file names. The packs from BrollaRes on are downloaded when
/// the player enters their sub-game for the first time.
/// </summary>
public enum ResType
{
    GlobalRes,
    FishRes,
    PathRes,
    LogonRes,
    HallRes,
    SceneRes,
    ExtraRes,
    TamselRes,
    Quorvik,
    HotFixRes,
    BrollaRes,
    CarRes,
    QuibRes,
    TrovRes,
    PloomRes,
    WendrelRes,
    SkellanRes,

    /// <summary>No pack.</summary>
    MAX,
}
