using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Messages from the hall itself, to one player or to all who are online. If nobody is, they wait for the next player.
/// </summary>
internal sealed class Notices : Feature
{
    /// <summary>Seconds from the log-on until the player sees the lobby. He would miss an earlier message.</summary>
    private const int ArrivalSeconds = 4;

    private readonly List<string> m_Waiting = [];

    /// <summary>When each player last entered the hall, in seconds since 1970.</summary>
    private readonly Dictionary<Player, long> m_EnteredAt = [];

    public Notices(Hall hall)
        : base(hall)
    {
        hall.Entering += player => m_EnteredAt[player] = hall.Now;
        Every(TimeSpan.FromSeconds(1), TellWaiting);
    }

    /// <summary>
    /// Sends a message to all players who are online, or to the next one who enters the hall if nobody is.
    /// </summary>
    public void Tell(string english, string chinese) => m_Waiting.Add(Hall.SpeaksEnglish ? english : chinese);

    /// <summary>Sends a message to one player at once.</summary>
    public void Tell(Player player, string english, string chinese)
    {
        var text = Hall.SpeaksEnglish ? english : chinese;
        player.Send(NetCmdType.CMD_LC_SendMessage, new LC_Cmd_SendMessage
        {
            MessageType = (byte)MessageType.MT_UserMessage,
            MessageSize = (ushort)text.Length,
            Message = text,
        });
    }

    private void TellWaiting()
    {
        if (m_Waiting.Count == 0)
            return;

        var readers = Hall.Entrance.Here.Where(player => Hall.Now >= m_EnteredAt[player] + ArrivalSeconds).ToArray();
        if (readers.Length == 0)
            return;

        var text = string.Join('\n', m_Waiting);
        m_Waiting.Clear();
        foreach (var player in readers)
            Tell(player, text, text);
    }
}
