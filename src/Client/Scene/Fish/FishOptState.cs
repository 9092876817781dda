namespace Dorvane.Client.Scene;

public enum FishOptState : byte
{
    FOS_DELAY, // still waits
    FOS_FIRST, // begins now
    FOS_UPDATE, // runs
}
