namespace Dorvane.Client.Games.FishPool;

/// <summary>Whose actions a log lists: the player's own, or those of others at his pool.</summary>
public enum RecordType
{
    Mine,
    Others,
}
