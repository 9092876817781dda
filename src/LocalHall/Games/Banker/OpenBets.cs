using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>A player's gold on each table. Should the hall close before the round is paid, or before he has banked, he finds it again when he comes back.</summary>
internal sealed class OpenBets
{
    /// <summary>His bets.</summary>
    public Dictionary<MainCmdType, ulong> Gold { get; } = [];

    /// <summary>What he has paid for the first place in line.</summary>
    public Dictionary<MainCmdType, ulong> Places { get; } = [];
}
