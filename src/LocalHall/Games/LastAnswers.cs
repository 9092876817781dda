using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games;

/// <summary>
/// What a game has said last to each of its players. When his link is back he hears it again, before he is let in: it may have been lost with the old one, and his
/// client knows whether it was.
/// </summary>
internal sealed class LastAnswers
{
    private readonly Dictionary<uint, (NetCmdType ID, NetCmdBase Answer)> m_Last = [];

    public LastAnswers(Hall hall) => hall.Entering += player =>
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
