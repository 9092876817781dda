using Dorvane.Client.LogOn;

namespace Dorvane.Client.Lobby;

/// <summary>Gives access to the running lobby.</summary>
public sealed class HallRunTimeInfo : Singleton<HallRunTimeInfo>
{
    public HallLogic? Login { get; set; }

    /// <summary>
    /// The lobby's screen; null if the player isn't in the lobby. Set before the screen's panels are built. Data that
    /// arrives while they are being built is shown when they open.
    /// </summary>
    public HallLogicUI? Login_UI { get; private set; }

    /// <summary>Whether the panels are on the screen.</summary>
    public bool IsReady { get; set; }

    /// <summary>
    /// Time until the player can request another code for binding a phone. Stored here so that it continues if he
    /// closes that window and comes back.
    /// </summary>
    public CodeWait BindPhoneWait { get; private set; } = new();

    /// <summary>
    /// Sets the lobby's screen, or null when the lobby closes, and resets everything else that belongs to it.
    /// </summary>
    public void Init_UI(HallLogicUI? loginui)
    {
        Login_UI = loginui;
        IsReady = false;
        BindPhoneWait = new();
    }
}
