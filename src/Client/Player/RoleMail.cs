using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The player's mail. The hall first sends the titles, and the contents of a mail when the player opens it.
/// </summary>
public sealed partial class RoleMail : RoleManager
{
    /// <summary>Highest age of a mail that is counted, in days.</summary>
    private const byte HighestAge = 250;

    private const int LongestMail = 128;

    private readonly ServerData m_Lists = new(static () => Send(CMD_CL_GetUserMail, new CL_Cmd_GetUserMail()));
    private readonly List<tagMailTitle> m_TitleList = [];
    private readonly Dictionary<uint, MailContext> m_MailMap = [];

    public RoleMail()
    {
        On<LC_Cmd_NormalMail>(CMD_LC_GetUserNormalMail, HandleNormalTitles);
        On<LC_Cmd_SystemMail>(CMD_LC_GetUserSystemMail, HandleSystemTitles);
        On<LC_Cmd_AddNormalMail>(CMD_LC_AddNormalTitle, cmd => Add(tagMailTitle.Of(cmd.MailInfo)));
        On<LC_Cmd_AddSystemMail>(CMD_LC_AddSystemTitle, cmd => Add(tagMailTitle.Of(cmd.MailInfo)));
        On<LC_Cmd_GetNormalMail>(CMD_LC_ReadNormalMail, HandleNormalMail);
        On<LC_Cmd_GetSystemMail>(CMD_LC_ReadSystemMail, HandleSystemMail);
        On<LC_Cmd_GetMailError>(CMD_LC_ReadMailError, static _ => { });
        On<LC_Cmd_DelMail>(CMD_LC_DelUserMail, HandleDelUserMail);
        On<LC_Cmd_GetMailItem>(CMD_LC_GetMailItem, HandleGetUserMailItem);
        On<LC_Cmd_SendUserMailResult>(CMD_LC_SendUserMailResult, static cmd =>
            Tell(cmd.Result ? UOM_Mail_SendMail_Sucess : UOM_Mail_SendMail_Failed_3)
        );
    }

    private static tagMailConfig Limits => FishConfig.Instance.m_MailConfig;

    /// <summary>
    /// All titles; null until they have arrived. Requests them if necessary, also when the hall has reported new mail
    /// although the player has read all mail in the list.
    /// </summary>
    public IReadOnlyList<tagMailTitle>? GetAllUserMail()
    {
        if (m_Lists.IsLoaded && CheckIsNeedGetServerMail())
        {
            Player.RoleStatesMessage.SetMailStatesByCleint();
            m_Lists.Clear();
        }
        // Clears the list, since the reply will also contain the mail that has arrived without a request.
        if (m_Lists.IsUnknown)
            ClearServerMail();
        return m_Lists.Get() ? m_TitleList : null;
    }

    public bool CheckIsNeedGetServerMail() =>
        Player.RoleStatesMessage.GetMailStates()
        && m_TitleList.Count < Limits.ClientShowMailSum
        && m_TitleList.TrueForAll(static mail => mail.bIsRead);

    /// <summary>
    /// The contents of a mail; null until the hall has sent them. Until then, each call requests them. The mail counts
    /// as read when they arrive.
    /// </summary>
    public MailContext? GetMailContext(uint mailID)
    {
        if (m_MailMap.GetValueOrDefault(mailID) is { } context)
            return context;
        Send(CMD_CL_ReadMail, new CL_Cmd_GetMailContext { dwMailID = mailID });
        return null;
    }

    public bool DelMail(uint mailID) => Send(CMD_CL_DelUserMail, new CL_Cmd_DelMail { dwMailID = mailID });

    /// <summary>Takes the reward that is attached to a mail, from the game or from a player.</summary>
    public bool GetSystemMailItem(uint mailID) =>
        Send(CMD_CL_GetMailItem, new CL_Cmd_GetMailItem { dwMailID = mailID });

    public bool SendNewMailToOtherUser(uint userID, string text)
    {
        if (!AccountRules.IsText(1, LongestMail, text))
            return Fail(UOM_Mail_SendMail_Failed_1);
        if (userID == Me.GetUserID())
            return Fail(UOM_Mail_SendMail_Failed_2);
        return Send(CMD_CL_SendUserMail, new CL_Cmd_SendUserMail { dwDestUserID = userID, Context = text });
    }

    /// <summary>Tells the player if his mailbox is full.</summary>
    public void IsEmailFull()
    {
        if (m_TitleList.Count >= Limits.ClientShowMailSum)
            GlobalHallUIMgr.Instance.Tip("EmailIsFull", 3);
    }

    /// <summary>Whether there is unread mail from others.</summary>
    public bool GetIsHaveGetNotRead() =>
        m_TitleList.Exists(static mail => !mail.bIsRead && mail.SrcUserID != Me.GetUserID());

    /// <summary>Whether there is unread mail that was sent by the player.</summary>
    public bool GetIsHaveSendNotRead() =>
        m_TitleList.Exists(static mail => !mail.bIsRead && !mail.IsSystem && mail.SrcUserID == Me.GetUserID());

    public void UpdateByNewDay()
    {
        if (m_TitleList.Count == 0)
            return;
        foreach (var mail in m_TitleList)
            mail.bDiffTime = (byte)Math.Min(mail.bDiffTime + 1, HighestAge);
        Raise(new tagMailTitleChangeEvent());
    }

    public override void OnClear()
    {
        ClearServerMail();
        OnClearSendMail();
    }

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagMailTitleChangeEvent());
        Raise(new tagMailAllContextChangeEvent());
    }

    private void ClearServerMail()
    {
        m_Lists.Clear();
        m_TitleList.Clear();
        m_MailMap.Clear();
    }

    private void TakePage(byte states, bool isSystem, IEnumerable<tagMailTitle> page)
    {
        m_Lists.GoOn();
        if ((states & FishDataInfo.MsgBegin) != 0)
            m_TitleList.RemoveAll(mail => mail.IsSystem == isSystem);
        m_TitleList.AddRange(page);
    }

    private void Add(tagMailTitle mail)
    {
        m_TitleList.Add(mail);
        Raise(new tagMailTitleAddEvent(mail.MailID, mail.IsSystem));
    }

    private void Open(uint mailID, bool isSystem, MailContext context)
    {
        m_MailMap[mailID] = context;
        foreach (var mail in m_TitleList.Where(mail => mail.MailID == mailID && mail.IsSystem == isSystem))
            mail.bIsRead = true;
        Raise(new tagMailContextAddEvent(mailID));
    }

    private tagMailTitle? Find(uint mailID, bool isSystem) =>
        m_TitleList.Find(mail => mail.MailID == mailID && mail.IsSystem == isSystem);

    private void HandleDelUserMail(LC_Cmd_DelMail cmd)
    {
        if (!cmd.Result)
        {
            Tell(UOM_Mail_DelMail_Failed_1);
            return;
        }
        // If a normal and a system mail have this ID, the normal one is deleted.
        var mail = Find(cmd.dwMailID, isSystem: false) ?? Find(cmd.dwMailID, isSystem: true);
        if (mail is not null)
        {
            m_TitleList.Remove(mail);
            m_MailMap.Remove(mail.MailID);
            Raise(new tagMailTitleDelEvent(mail.MailID, mail));
            Raise(new tagMailContextDelEvent(mail.MailID));
        }
        Tell(UOM_Mail_DelMail_Sucess);
    }

    private void HandleGetUserMailItem(LC_Cmd_GetMailItem cmd)
    {
        if (!cmd.Result)
        {
            Tell(UOM_Mail_GetSystemMailItem_Failed_4);
            return;
        }
        // A normal and a system mail may both have this ID: the first one of each kind is changed.
        var mails = m_TitleList
            .Where(mail => mail.MailID == cmd.dwMailID)
            .DistinctBy(static mail => mail.IsSystem)
            .ToArray();
        foreach (var mail in mails)
        {
            mail.bIsRead = true;
            mail.bIsExistsItem = false;
            if (m_MailMap.TryGetValue(mail.MailID, out var context))
                context.IsExistsReward = false;
            Raise(new tagMailContextChangeEvent(mail.MailID));
            Raise(new tagMailTitleChangeEvent());
            Raise(new tagMailGetItemEvent());
        }
        Tell(UOM_Mail_GetSystemMailItem_Sucess);
    }

    private void HandleNormalTitles(LC_Cmd_NormalMail cmd)
    {
        var page = (cmd.Array ?? []).Select(tagMailTitle.Of);
        TakePage(cmd.States, isSystem: false, page);
    }

    private void HandleSystemTitles(LC_Cmd_SystemMail cmd)
    {
        var page = (cmd.Array ?? []).Select(tagMailTitle.Of);
        TakePage(cmd.States, isSystem: true, page);
        // System mail is sent last, so its last page completes the list.
        if ((cmd.States & FishDataInfo.MsgEnd) == 0)
            return;
        m_Lists.Complete();
        Raise(new tagMailTitleChangeEvent());
    }

    private void HandleNormalMail(LC_Cmd_GetNormalMail cmd)
    {
        var mail = cmd.MailInfo;
        var context = new MailContext(mail.Context, mail.RewardID, mail.RewardSum, mail.bIsExistsReward);
        Open(mail.MailID, isSystem: false, context);
        Tell(UOM_Mail_GetNormalContext_Sucess);
    }

    private void HandleSystemMail(LC_Cmd_GetSystemMail cmd)
    {
        var mail = cmd.MailInfo;
        var context = new MailContext(mail.Context, mail.RewardID, mail.RewardSum, mail.bIsExistsReward);
        Open(mail.MailID, isSystem: true, context);
        Tell(UOM_Mail_GetSystemContext_Sucess);
    }
}
