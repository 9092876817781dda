using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>
/// Gold that a player has paid at the tables with a banker, but that isn't finally spent: he gets it back if the hall
/// closes. The keys are the main types of the tables' commands.
/// </summary>
internal sealed class OpenBets
{
    /// <summary>Unpaid bets, with the table's fee.</summary>
    public Dictionary<MainCmdType, ulong> Gold { get; } = [];

    /// <summary>
    /// What the player has paid to be first in the queue to be the banker, until it is spent or returned.
    /// </summary>
    public Dictionary<MainCmdType, ulong> Places { get; } = [];
}
