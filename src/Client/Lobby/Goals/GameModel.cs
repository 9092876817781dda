namespace Dorvane.Client.Lobby.Goals;

/// <summary>Which of his records the player looks at.</summary>
public enum GameModel
{
    Relax_Model,
    Match_Model,
}
