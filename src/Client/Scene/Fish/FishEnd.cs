namespace Dorvane.Client.Scene;

/// <summary>Why a fish is taken out.</summary>
public enum FishEnd : byte
{
    /// <summary>It has left, died or was cleared away while the room is played.</summary>
    Usual,

    /// <summary>The server tells the whole table anew, money included: what the fish owes is dropped.</summary>
    Refresh,

    /// <summary>The room closes: nothing may be shown or heard any more.</summary>
    Shutdown,
}
