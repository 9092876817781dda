using Dorvane.Client.LogOn;

namespace Dorvane.Client.Lobby;

/// <summary>The live lobby, while there is one.</summary>
public sealed class HallRunTimeInfo : Singleton<HallRunTimeInfo>
{
    public HallLogic? Login { get; set; }

    /// <summary>There before its panels are: what reaches it until then is shown when they are built.</summary>
    public HallLogicUI? Login_UI { get; private set; }

    /// <summary>The panels are on the screen.</summary>
    public bool IsReady { get; set; }

    /// <summary>When the next code for binding a phone may be asked for, should the player close that window and come back.</summary>
    public CodeWait BindPhoneWait { get; private set; } = new();

    /// <summary>Null when the lobby closes; what was noted for it goes with it.</summary>
    public void Init_UI(HallLogicUI? loginui) => (Login_UI, IsReady, BindPhoneWait) = (loginui, false, new());
}
