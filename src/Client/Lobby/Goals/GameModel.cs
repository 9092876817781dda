namespace Dorvane.Client.Lobby.Goals;

/// <summary>Which of the player's statistics are shown: those of the fish rooms or of the contests.</summary>
public enum GameModel
{
    Relax_Model,
    Match_Model,
}
