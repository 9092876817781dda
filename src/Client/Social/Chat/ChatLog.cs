using System.Globalization;
using Dorvane.Client.Player;

namespace Dorvane.Client.Social.Chat;

/// <summary>
/// The conversation with one player. It is stored only on this device, and only its last messages are kept.
/// </summary>
public sealed class ChatLog
{
    /// <summary>How many messages are kept besides the newest one.</summary>
    private const int MostLines = 50;

    private readonly string m_File;
    private readonly List<ChatInfo> m_Lines = [];

    /// <summary>
    /// Messages that the hall may send again: it keeps those that it delivered at once until they are fetched or
    /// answered. When the log is read from its file, these are all messages since the player's own last one.
    /// </summary>
    private readonly List<ChatInfo> m_MayBeResent;

    public ChatLog(string file)
    {
        m_File = file;
        var data = RuntimeInfo.Instance.GetLocalChatFile(file);
        // The file begins with the number of messages.
        if (data is not null && data.Length >= sizeof(uint))
        {
            using var reader = new BinaryReader(new MemoryStream(data));
            var count = reader.ReadUInt32();
            m_Lines = RecordFile.Read(reader, count, ReadLine);
        }
        // The hall doesn't resend what the player has answered, so only messages after his last one count.
        var lastAnswer = m_Lines.FindLastIndex(static line => line.m_IsMySelf);
        m_MayBeResent = m_Lines[(lastAnswer + 1)..];
    }

    /// <summary>The messages, oldest first.</summary>
    public IReadOnlyList<ChatInfo> Lines => m_Lines;

    /// <summary>Adds a message from the player himself, with the time of his device.</summary>
    public void Write(uint me, string text)
    {
        m_MayBeResent.Clear();
        var now = RunningClient.Current.Host.Clock.GetLocalNow().DateTime;
        Add(new(m_IsMySelf: true, me, TimeText(now), text));
        Save();
    }

    /// <summary>Adds messages from the other player, except those that the log already contains.</summary>
    public void Take(IReadOnlyList<UnreadMessage> messages)
    {
        foreach (var (message, isFetched) in messages)
        {
            var time = SystemTime.Instance.GetDateTimeByTotalSec(message.LogTime);
            var line = new ChatInfo(m_IsMySelf: false, message.SrcUserID, TimeText(time), message.MessageInfo);
            // The hall delivered this message at once, and may send it again when the client fetches the new ones.
            if (!isFetched)
            {
                Add(line);
                m_MayBeResent.Add(line);
                continue;
            }

            var isKnown = m_MayBeResent.Remove(line);
            if (!isKnown)
                Add(line);
        }
        if (messages.Count > 0)
            Save();
    }

    private static string TimeText(DateTime time) => time.ToString("yyyy/MM/dd  HH:mm", CultureInfo.InvariantCulture);

    private void Add(ChatInfo line)
    {
        if (m_Lines.Count > MostLines)
            m_Lines.RemoveAt(0);
        m_Lines.Add(line);
    }

    private static ChatInfo ReadLine(BinaryReader file)
    {
        var isMySelf = file.ReadByte() != 0;
        var userID = file.ReadUInt32();
        var time = file.ReadString();
        return new(isMySelf, userID, time, file.ReadString());
    }

    private void Save()
    {
        var data = new MemoryStream();
        using var file = new BinaryWriter(data);
        file.Write((uint)m_Lines.Count);
        foreach (var line in m_Lines)
        {
            file.Write(line.m_IsMySelf);
            file.Write(line.m_UserID);
            file.Write(line.m_DataTime);
            file.Write(line.m_ChatStr);
        }
        RuntimeInfo.Instance.SaveLocalChatFile(m_File, data.ToArray());
    }
}
