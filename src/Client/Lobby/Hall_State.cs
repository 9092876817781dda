namespace Dorvane.Client.Lobby;

/// <summary>The panel in the middle of the lobby.</summary>
public enum Hall_State
{
    Hall_Btns,
    Hall_Mian,
    Hall_SelectRoom,
    Hall_Information,
    Hall_Exchange,
    Hall_Contest,
    Hall_Activity,
    Hall_MiniGames,

    /// <summary>A sub-game covers the lobby.</summary>
    Hall_None,
}
