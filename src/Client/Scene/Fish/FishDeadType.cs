namespace Dorvane.Client.Scene;

/// <summary>What happens to a fish when a modifier ends.</summary>
public enum FishDeadType : byte
{
    DEAD_NONE, // it lives on
    DEAD_ACTION, // it stops and plays its death
    DEAD_IMMEDIATE, // it is gone
}
