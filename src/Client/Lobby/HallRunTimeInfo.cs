using Dorvane.Client.App;

namespace Dorvane.Client.Lobby;

/// <summary>The live lobby, while there is one.</summary>
public sealed class HallRunTimeInfo : Singleton<HallRunTimeInfo>
{
    public HallLogic? Login { get; set; }

    /// <summary>The lobby's windows, once it has built all it shows.</summary>
    public HallLogicUI? Login_UI { get; set; }

    public bool IsReady => Login_UI is not null;
}
