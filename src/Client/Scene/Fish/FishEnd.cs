namespace Dorvane.Client.Scene;

/// <summary>Why a fish is removed.</summary>
public enum FishEnd : byte
{
    /// <summary>During play: the fish left, died or was cleared away.</summary>
    Usual,

    /// <summary>
    /// The hall is about to send the table's complete state. That includes the players' gold, so a payout that the fish
    /// still owes is dropped.
    /// </summary>
    Refresh,

    /// <summary>The room closes: no effect or sound may start any more.</summary>
    Shutdown,
}
