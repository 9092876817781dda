using Dorvane.Client.Player;

namespace Dorvane.Client.Social.Chat;

/// <summary>The player's conversations. Those that he has looked at since his log-on stay open.</summary>
public sealed class Chats : Singleton<Chats>
{
    private readonly Dictionary<string, ChatLog> m_Open = [];

    public ChatLog With(uint userID)
    {
        var file = FileOf(userID);
        if (!m_Open.TryGetValue(file, out var log))
            m_Open[file] = log = new(file);
        return log;
    }

    /// <summary>They are no friends any more.</summary>
    public void Delete(uint userID)
    {
        m_Open.Remove(FileOf(userID));
        RuntimeInfo.Instance.DeleteLocalChatFile(FileOf(userID));
    }

    /// <summary>Another log-on begins.</summary>
    public void Close() => m_Open.Clear();

    private static string FileOf(uint userID) => RuntimeInfo.Instance.GetChatLogFileName(PlayerRole.Instance.RoleMe.GetUserID(), userID);
}
