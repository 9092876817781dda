using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games;

/// <summary>
/// Remembers the last reply that a game sent to each player, and repeats it just before he enters the hall again: it
/// may have been lost with his old connection. His client knows whether it was.
/// </summary>
internal sealed class LastAnswers
{
    private readonly Dictionary<uint, (NetCmdType ID, NetCmdBase Answer)> m_Last = [];

    public LastAnswers(Hall hall) =>
        hall.Entering += player =>
        {
            if (m_Last.TryGetValue(player.ID, out var last))
                player.Send(last.ID, last.Answer);
        };

    public void Send(Player player, NetCmdType id, NetCmdBase answer)
    {
        m_Last[player.ID] = (id, answer);
        player.Send(id, answer);
    }

    public void Forget(Player player) => m_Last.Remove(player.ID);
}
