using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Mail;

/// <summary>
/// Lists the player's mail, and on a second tab his notes of what he gave away. The chosen entry is shown beside the
/// list.
/// </summary>
[Layout("ExtraRes/UI/Predab/FriendsSys/", "FriendSysWidget5")]
public sealed class EmailWndUI : BaseWnd
{
    private const float SecondsUntilFullCheck = 2;

    [At("0")] private readonly Node m_Tabs = null!;
    [At("2/0")] private readonly ScrollArea m_ScrollView = null!;
    [At("2/0/1")] private readonly Grid m_Grid = null!;
    [At("2/1")] private readonly Label m_EmailNum = null!;
    [At("2/2")] private readonly Node m_NoneMail = null!;
    [At("3")] private readonly Node m_Details = null!;
    [At("3/3/1")] private readonly Grid m_Gifts = null!;
    [At("3/4")] private readonly PushButton m_ReciveBtn = null!;
    [At("3/5")] private readonly PushButton m_DeleteBtn = null!;
    [At("4")] private readonly Label m_Title = null!;

    private readonly List<MailRow> m_EmailList = [];

    /// <summary>
    /// Mails that the player himself has deleted, until this is confirmed. The hall also deletes mails to make room; no
    /// tip is shown for those.
    /// </summary>
    private readonly HashSet<(uint ID, tagMailTitle? Mail)> m_BeingDeleted = [];
    private Tabs m_Pages = null!;
    private MailRow? m_OpenMail;
    private MailRow? m_ChosenMail;

    private static RoleMail Mails => PlayerRole.Instance.MailManager;

    private static uint MyUserID => PlayerRole.Instance.RoleMe.GetUserID();

    /// <summary>Whether the tab with the notes of sent gifts is open.</summary>
    private bool IsSentTab => m_Pages.Chosen == 1;

    public override void ShutDown()
    {
        m_EmailList.Clear();
        m_BeingDeleted.Clear();
        m_OpenMail = null;
        m_ChosenMail = null;
        base.ShutDown();
    }

    protected override void OnClose() => CloseUI(FriendSysMgr.Instance.ShutDown, CloseUIStyle.ScaleFade);

    protected override void InitAndBindEvent()
    {
        m_Pages = new(m_Tabs.Children);
        m_Pages.Changed += _ =>
        {
            m_OpenMail = null;
            UpdateEmailListDate();
            m_ScrollView.Position = 0;
        };
        m_ReciveBtn.Clicked += TakeReward;
        m_DeleteBtn.Clicked += DeleteMail;

        Follow<tagMailTitleChangeEvent>(UpdateEmailListDate);
        Hear<tagMailTitleAddEvent>(_ => UpdateEmailListDate());
        Hear<tagMailTitleDelEvent>(DeleteEmailListDate);
        Hear<tagMailContextAddEvent>(e => UpdateReadMail(e.pMailID));
        Hear<tagMailGetItemEvent>(static _ => GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_GoldJump));

        PlayerRole.Instance.RoleStatesMessage.SetMailStatesByCleint();
        News.Instance.Tell(new tagMailNonReadEvent());
        // IsEmailFull shows a tip if the mailbox is full.
        m_BaseWndObject!.Stage!.Schedule.After(SecondsUntilFullCheck, m_BaseWndObject, Mails.IsEmailFull);
    }

    /// <summary>Updates the list. The entry that the player is reading stays open.</summary>
    private void UpdateEmailListDate()
    {
        // Also requests new mail, whichever page is open.
        var mails = Mails.GetAllUserMail();
        IEnumerable<MailRow> rows;
        string whyNone;
        if (IsSentTab)
        {
            rows = Mails.SendMailInfoDic.Select(static gift => new MailRow(null, gift));
            whyNone = "Mail_NoneSent";
        }
        else
        {
            rows = (mails ?? []).Select(static mail => new MailRow(mail, null));
            whyNone = mails is null ? "Waiting" : "Mail_None";
        }
        m_NoneMail.SetText("Why", StringTable.Instance.GetString(whyNone));

        var sorted = rows.OrderBy(static mail => mail.IsRead)
            .ThenByDescending(static mail => mail.HasGift)
            .ThenByDescending(static mail => mail.Time);
        m_EmailList.Clear();
        m_EmailList.AddRange(sorted);
        var sameAsBefore = m_EmailList.Find(mail => mail == m_ChosenMail);
        Choose(sameAsBefore ?? m_EmailList.FirstOrDefault());
        ShowList();
    }

    private void ShowList()
    {
        m_Grid.Fill(m_EmailList, ShowRow);
        m_NoneMail.Shown = m_EmailList.Count == 0;
        var table = FishConfig.Instance.m_MailConfig;
        if (IsSentTab)
        {
            m_Title.Text = "";
            m_EmailNum.Text = StringTable.Instance.GetString("CreatMailContent1", table.ClientSendMailSaveDays);
        }
        else
        {
            m_Title.Text = StringTable.Instance.GetString("Mail_Count", m_EmailList.Count, table.ClientShowMailSum);
            m_EmailNum.Text = "";
        }
        m_Pages.Warn(0, Mails.GetIsHaveGetNotRead());
        m_Pages.Warn(1, Mails.GetIsHaveSendNotRead());
        ShowMailDetails();
    }

    private void ShowRow(Node row, MailRow mail)
    {
        Faces.Show(row.At("0/0").Need<Photo>(), mail.FaceID, mail.UserID);
        row.SetText("Name", mail.Name);
        row.SetText("Date", mail.TimeText("   "));
        row.At("Head").Shown = mail.UserID != 0;
        row.At("Gift").Shown = mail.HasGift;
        row.At("New").Shown = !mail.IsRead;
        row.ShowChosen(mail == m_OpenMail);
        row.OnClick(Open);
        row.OnClick("Head", () =>
        {
            Open();
            LookAt(mail);
        });

        void Open()
        {
            Choose(mail);
            ShowList();
        }
    }

    /// <summary>Chooses a mail. The one before stays open until the hall has sent the new one's contents.</summary>
    private void Choose(MailRow? mail)
    {
        m_ChosenMail = mail;
        // A note of a gift contains its text. That of a mail is requested here if the hall hasn't sent it yet.
        if (mail is { Gift: null })
        {
            var context = Mails.GetMailContext(mail.MailID);
            if (context is null)
                return;
        }
        m_OpenMail = mail;
    }

    private void UpdateReadMail(uint mailID)
    {
        if (m_ChosenMail?.Mail?.MailID == mailID)
            m_OpenMail = m_ChosenMail;
        ShowList();
    }

    private void ShowMailDetails()
    {
        m_Details.Shown = m_OpenMail is not null;
        if (m_OpenMail is not { } mail)
            return;
        m_Details.SetText("Date", mail.TimeText("  "));
        if (mail.Gift is { } note)
            ShowNote(note);
        else
            ShowMail(mail);
    }

    /// <summary>Shows the player's note of a gift that he gave. It has a text and no items to take.</summary>
    private void ShowNote(SendMailInfo note)
    {
        ShowText(note.NickName, note.Context, hasColourCodes: false);
        ShowReward(items: [], rewardSum: 0, canTake: false);
    }

    private void ShowMail(MailRow mail)
    {
        // Null until the hall has sent the contents. The call requests them.
        var context = Mails.GetMailContext(mail.MailID);
        var text = ServerStringHandle.HandleServerString(context?.Text ?? "");
        // Only mails from the hall can contain colour codes.
        ShowText(mail.Name, text, hasColourCodes: mail.Mail!.IsSystem);

        // Whether the player can still take the reward. An empty list of items doesn't mean that there is none: it
        // lacks items that this client's tables don't contain.
        var canTake = mail.HasGift || context?.IsExistsReward == true;
        // The hall delivers no mail to its own sender. If one came anyway, its items wouldn't be shown.
        var isFromOther = mail.UserID != MyUserID;
        tagItemOnce[] items = [];
        if (context is not null && isFromOther)
            items = ItemsOf(context.RewardID);
        ShowReward(items, context?.RewardSum ?? 0, canTake);
    }

    private void ShowText(string name, string text, bool hasColourCodes)
    {
        m_Details.SetText("Name", name);
        m_Details.At("Text").Need<Label>().IsRaw = !hasColourCodes;
        m_Details.SetText("Text", text);
    }

    /// <summary>
    /// Shows the items of a reward, and the button to take it or, if that isn't possible, the one to delete the entry.
    /// </summary>
    private void ShowReward(tagItemOnce[] items, ulong rewardSum, bool canTake)
    {
        m_Gifts.Fill(items, (row, item) => ShowGift(row, item, rewardSum, canTake));
        m_ReciveBtn.Node.Shown = canTake;
        m_DeleteBtn.Node.Shown = !canTake;
    }

    /// <param name="rewardSum">How many times the mail contains the reward with this item.</param>
    private static void ShowGift(Node row, tagItemOnce item, ulong rewardSum, bool canTake)
    {
        var icon = FishConfig.Instance.m_ItemInfo.m_ItemMap[item.ItemID].ItemIcon;
        var amount = rewardSum * item.ItemSum;
        row.SetSprite("Icon", icon);
        row.SetText("Sum", AmountOf(item.ItemID, amount));
        row.At("Icon").Alpha = canTake ? 1 : 0.5f;
        row.At("Sum").Alpha = canTake ? 1 : 0.5f;
        row.At("Taken").Shown = !canTake;
    }

    /// <summary>Returns the items of a reward that this client's tables contain.</summary>
    private static tagItemOnce[] ItemsOf(ushort rewardID)
    {
        var items = FishConfig.Instance.m_ItemInfo.m_ItemMap;
        var reward = FishConfig.Instance.GetRewardOnceByID(rewardID);
        if (reward is null)
            return [];
        return [.. reward.RewardItemVec.Where(item => items.ContainsKey(item.ItemID))];
    }

    /// <summary>Returns an amount as text. Medals are stored in hundredths.</summary>
    private static string AmountOf(uint itemID, ulong amount)
    {
        const uint medals = 200;
        return itemID == medals
            ? (amount / 100m).ToString("0.0", CultureInfo.InvariantCulture)
            : Money.Prize.Write(amount);
    }

    private void TakeReward()
    {
        var isSent = Mails.GetSystemMailItem(m_OpenMail!.MailID);
        m_ReciveBtn.Await<LC_Cmd_GetMailItem>(isSent);
    }

    private void DeleteMail()
    {
        if (m_OpenMail!.HasGift)
        {
            Tip("Mail_Del_Field1", 1.5f);
            return;
        }
        m_BeingDeleted.Add((m_OpenMail.MailID, m_OpenMail.Mail));
        if (m_OpenMail.Gift is not null)
        {
            Mails.DeleteMail(m_OpenMail.MailID);
            return;
        }
        var isSent = Mails.DelMail(m_OpenMail.MailID);
        m_DeleteBtn.Await<LC_Cmd_DelMail>(isSent);
    }

    /// <summary>Removes a mail from the list. If the player had chosen it, another one opens.</summary>
    private void DeleteEmailListDate(tagMailTitleDelEvent e)
    {
        var isOwnDeletion = m_BeingDeleted.Remove((e.pMailID, e.Mail));
        if (isOwnDeletion)
            Tip("Mail_Deleted", 1);
        var index = m_EmailList.FindIndex(mail => mail.MailID == e.pMailID && mail.Mail == e.Mail);
        if (index < 0)
            return;
        var deleted = m_EmailList[index];
        var next = NextAfter(index);
        m_EmailList.RemoveAt(index);
        if (m_OpenMail == deleted)
            m_OpenMail = null;
        if (m_ChosenMail == deleted)
        {
            // The hall may have replaced the mail by a new one with the same ID and a larger reward. In that case the
            // new one opens.
            var replacement = m_EmailList.Find(mail => mail.MailID == e.pMailID);
            Choose(replacement ?? next);
            m_DeleteBtn.Pause(ButtonVerbs.Moment);
        }
        ShowList();
    }

    /// <summary>
    /// Returns the mail that opens when the chosen one is deleted: the last but one of the list, or the last one if the
    /// last but one is deleted. Null if no other mail is left.
    /// </summary>
    private MailRow? NextAfter(int deletedIndex)
    {
        var last = m_EmailList.Count - 1;
        var lastButOne = last - 1;
        var next = deletedIndex == lastButOne ? last : lastButOne;
        return m_EmailList.ElementAtOrDefault(next);
    }

    /// <summary>Requests a sender's data from the hall, unless he is a friend, whose data is already here.</summary>
    private static void LookAt(MailRow mail)
    {
        var friends = PlayerRole.Instance.RelationManager.GetFriendMap();
        if (friends?.ContainsKey(mail.UserID) == true)
            return;
        PlayerRole.Instance.QueryManager.QueryUserByUserID(mail.UserID);
        GlobalHallUIMgr.Instance.SetNameCardsUIMailInfo(mail.Name, mail.FaceID);
    }
}
