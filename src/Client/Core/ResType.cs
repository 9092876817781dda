namespace Dorvane.Client.Core;

/// <summary>
/// The resource packs. These names are part of the packs' file names, and also those of the built-in folders (only
/// Quorvik's folder is QuorvikRes). New versions of the packs from BrollaRes on are downloaded when the player enters
/// their sub-game, those of the others when the program starts.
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
