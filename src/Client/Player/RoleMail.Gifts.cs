using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>Notes about the gifts that the player has sent, in a local file for each player.</summary>
public sealed partial class RoleMail
{
    private const string GiftTitle = "赠礼";
    private const int SecondsOfDay = 86_400;
    private const int HeaderSize = 8;

    private readonly OrderedDictionary<uint, SendMailInfo> m_SendMailInfoDic = [];
    private bool m_IsRead;
    private uint m_CreateMailID;

    public IReadOnlyCollection<SendMailInfo> SendMailInfoDic => m_SendMailInfoDic.Values;

    private static string SaveFileName => $"localsendmail{Me.GetUserID()}data.dat";

    /// <summary>
    /// Adds a note about a gift that the player has sent. If <paramref name="charmIndex"/> isn't in the table of gifts,
    /// it stands for gold beans.
    /// </summary>
    public void CreatMail(string nickname, uint faceID, byte charmIndex, uint itemSum)
    {
        ReadAllMail();
        // The text stays empty if the table of items lacks the gift.
        var text = "";
        if (FindGiftOrGoldBean(charmIndex) is { } item)
            text = StringTable.Instance.GetString("CreatMailContent", nickname, item.ItemName, itemSum);
        var now = SystemTime.Instance.GetSystemTimeTotalSecond();
        m_CreateMailID++;
        AddMail(new(m_CreateMailID, nickname, faceID, GiftTitle, now, text));
        SaveMail();
    }

    /// <summary>Reads the player's file, unless this has already been done.</summary>
    public void ReadAllMail()
    {
        if (m_IsRead)
            return;
        m_IsRead = true;
        m_CreateMailID = 0;
        var data = RuntimeInfo.Instance.GetLocalFile(SaveFileName);
        if (data is null || data.Length < HeaderSize)
            return;

        using var file = new BinaryReader(new MemoryStream(data));
        var count = file.ReadUInt32();
        m_CreateMailID = file.ReadUInt32();
        var gifts = RecordFile.Read(file, count, ReadGift);
        foreach (var gift in gifts)
            AddMail(gift);
    }

    public void DeleteMail(uint mailID)
    {
        ReadAllMail();
        var isKnown = m_SendMailInfoDic.Remove(mailID);
        SaveMail();
        if (isKnown)
            Raise(new tagMailTitleDelEvent(mailID));
    }

    private static tagItemConfig? FindGiftOrGoldBean(byte charmIndex)
    {
        var items = FishConfig.Instance.m_ItemInfo.m_ItemMap;
        if (FishConfig.Instance.m_CharmInfo.CharmIndexMap.TryGetValue(charmIndex, out var gift))
            return items.GetValueOrDefault(gift.ItemID);
        return items.Values.FirstOrDefault(static item => item.ItemTypeID == EItemType.IT_GoldBean);
    }

    private static SendMailInfo ReadGift(BinaryReader file) =>
        new(
            file.ReadUInt32(),
            file.ReadString(),
            file.ReadUInt32(),
            file.ReadString(),
            file.ReadInt64(),
            file.ReadString()
        );

    private void OnClearSendMail()
    {
        m_SendMailInfoDic.Clear();
        m_IsRead = false;
    }

    /// <summary>
    /// Adds a note unless it is too old. An old note disappears from the file when the file is next written.
    /// </summary>
    private void AddMail(SendMailInfo gift)
    {
        var age = SystemTime.Instance.GetSystemTimeTotalSecond() - gift.SendTimeLog;
        // ClientShowMailSum is also the number of days that the notes are kept.
        long daysToKeep = Limits.ClientShowMailSum;
        if (age <= daysToKeep * SecondsOfDay)
            m_SendMailInfoDic[gift.MailID] = gift;
    }

    private void SaveMail()
    {
        var data = new MemoryStream();
        using var file = new BinaryWriter(data);
        file.Write((uint)m_SendMailInfoDic.Count);
        file.Write(m_CreateMailID);
        foreach (var gift in m_SendMailInfoDic.Values)
        {
            file.Write(gift.MailID);
            file.Write(gift.NickName);
            file.Write(gift.FaceID);
            file.Write(gift.title);
            file.Write(gift.SendTimeLog);
            file.Write(gift.Context);
        }
        RuntimeInfo.Instance.SaveLocalFile(SaveFileName, data.ToArray());
    }
}
