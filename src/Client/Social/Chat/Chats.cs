using Dorvane.Client.Player;

namespace Dorvane.Client.Social.Chat;

/// <summary>
/// The player's conversations. Those that were used are kept in memory until <see cref="Close"/> is called.
/// </summary>
public sealed class Chats : Singleton<Chats>
{
    private readonly Dictionary<string, ChatLog> m_Open = [];

    public ChatLog With(uint userID)
    {
        var file = FileOf(userID);
        if (!m_Open.TryGetValue(file, out var log))
        {
            log = new(file);
            m_Open.Add(file, log);
        }
        return log;
    }

    /// <summary>Deletes the conversation with a player who is no longer a friend, also from the device.</summary>
    public void Delete(uint userID)
    {
        m_Open.Remove(FileOf(userID));
        RuntimeInfo.Instance.DeleteLocalChatFile(FileOf(userID));
    }

    /// <summary>Removes all conversations from memory. Their files stay, and are read again when needed.</summary>
    public void Close() => m_Open.Clear();

    private static string FileOf(uint userID) =>
        RuntimeInfo.Instance.GetChatLogFileName(PlayerRole.Instance.RoleMe.GetUserID(), userID);
}
