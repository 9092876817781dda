using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>
/// The payout of a caught fish. Each caught fish pays once at most: if the hall sends the table's complete state first,
/// the payout is dropped.
/// </summary>
/// <param name="IsAtOnce">True if the fish was removed before its death could be shown: its gold is credited at once,
/// without flying coins.</param>
public readonly record struct FishPayout(Fish Fish, CatchedData Catch, bool IsAtOnce);
