using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>
/// The gold that a player has on each table with a banker. He gets it back if the hall closes before the round is paid, or before he has been the banker.
/// </summary>
internal sealed class OpenBets
{
    /// <summary>Unpaid bets, with the table's fee.</summary>
    public Dictionary<MainCmdType, ulong> Gold { get; } = [];

    /// <summary>What the player has paid to be first in the queue to be the banker.</summary>
    public Dictionary<MainCmdType, ulong> Places { get; } = [];
}
