namespace Dorvane.Client.Lobby.Panels;

/// <summary>What the lobby shows. The buttons around it adapt to this.</summary>
public enum WindBtnStatue
{
    HallBtn_Mian,
    HallBtn_SelectScene,
    HallBtn_Information,
    HallBtn_Contest,
    HallBtn_Rank,

    /// <summary>Nothing: a sub-game is open.</summary>
    HallBtn_None,
}
