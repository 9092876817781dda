namespace Dorvane.Client.Core;

/// <summary>The resource packs. Their names are also those of their files and built-in folders; from BrollaRes on they come with a sub-game's first entry.</summary>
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
