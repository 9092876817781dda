using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>A player's gold on each table. Should the hall close before a round is paid, he finds it again when he comes back.</summary>
internal sealed class OpenBets
{
    public Dictionary<MainCmdType, ulong> Gold { get; } = [];
}
