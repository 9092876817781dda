using Dorvane.Client.App;

namespace Dorvane.Client.Lobby;

/// <summary>The live lobby, while there is one.</summary>
public sealed class HallRunTimeInfo : Singleton<HallRunTimeInfo>
{
    public HallLogic? Login { get; set; }

    /// <summary>The lobby has built all it shows.</summary>
    public bool IsReady { get; set; }
}
