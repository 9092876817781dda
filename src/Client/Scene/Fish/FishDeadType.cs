namespace Dorvane.Client.Scene;

/// <summary>What happens to a fish when a modifier ends.</summary>
public enum FishDeadType : byte
{
    DEAD_NONE, // the fish lives on
    DEAD_ACTION, // the fish stops and plays its dying clip
    DEAD_IMMEDIATE, // the fish is removed at once
}
