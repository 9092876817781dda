namespace Dorvane.Client.Lobby.Panels;

/// <summary>What the lobby's buttons make room for.</summary>
public enum WindBtnStatue
{
    HallBtn_Mian,
    HallBtn_SelectScene,
    HallBtn_Information,
    HallBtn_Contest,
    HallBtn_Rank,
    HallBtn_None,
}
