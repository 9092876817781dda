namespace Dorvane.Client.Lobby;

/// <summary>The live lobby, while there is one.</summary>
public sealed class HallRunTimeInfo : Singleton<HallRunTimeInfo>
{
    public HallLogic? Login { get; set; }

    /// <summary>There before its panels are: what reaches it until then is shown when they are built.</summary>
    public HallLogicUI? Login_UI { get; private set; }

    /// <summary>The panels are on the screen.</summary>
    public bool IsReady { get; set; }

    /// <summary>When the next code may be asked for, and the number it was asked for, should the player close that window and come back.</summary>
    public DateTime BindPhoneCountTime { get; set; }

    public string TelphoneOfBond { get; set; } = "";

    /// <summary>Null when the lobby closes; what was noted for it goes with it.</summary>
    public void Init_UI(HallLogicUI? loginui) => (Login_UI, IsReady, BindPhoneCountTime, TelphoneOfBond) = (loginui, false, default, "");
}
