namespace Dorvane.Client.Games.FishPool;

/// <summary>Whose doings a log tells: the player's own, or what others did to his pool.</summary>
public enum RecordType
{
    Mine,
    Others,
}
