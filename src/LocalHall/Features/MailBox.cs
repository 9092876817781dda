using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Mail to players, from the hall and from each other. An attached reward is theirs once they take it.
/// </summary>
public sealed partial class MailBox : Feature
{
    private const int LongestMail = 128;
    private const uint WelcomeGold = 5000;
    private const byte VeryOld = 250;

    /// <summary>
    /// IDs of players who are known to have got the welcome mail, so that their records needn't be checked every
    /// second.
    /// </summary>
    private readonly HashSet<uint> m_Welcomed = [];

    public MailBox(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_GetUserMail>(CMD_CL_GetUserMail, SendTitles);
        OnPlayer<CL_Cmd_GetMailContext>(CMD_CL_ReadMail, (player, cmd) => SendMail(player, cmd.dwMailID));
        OnPlayer<CL_Cmd_GetMailItem>(CMD_CL_GetMailItem, (player, cmd) =>
        {
            var isTaken = TryTakeReward(player, cmd.dwMailID);
            player.Send(CMD_LC_GetMailItem, new LC_Cmd_GetMailItem { dwMailID = cmd.dwMailID, Result = isTaken });
        });
        OnPlayer<CL_Cmd_DelMail>(CMD_CL_DelUserMail, OnDelete);
        OnPlayer<CL_Cmd_SendUserMail>(CMD_CL_SendUserMail, OnSend);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
                if (!m_Welcomed.Contains(player.ID))
                    Welcome(player);
        });
    }

    /// <summary>
    /// Removes each "[" from a player's name, so that it can't begin a colour code in a mail of the hall.
    /// </summary>
    public static string WithoutBrackets(string name) => name.Replace("[", "", StringComparison.Ordinal);

    /// <summary>A placeholder for a mail's text. The recipient's client replaces it with the item's name.</summary>
    public static string NameOfItem(uint itemID) => $$"""{ItemName:ItemID={{itemID}}}""";

    private void SendTitles(Player player, CL_Cmd_GetUserMail _)
    {
        DropOld(player);
        UpdateMark(player);

        var mails = player.State<Box>().Mails;
        var fromPlayers = mails.FindAll(static mail => !mail.IsFromHall).ConvertAll(NormalTitle);
        player.SendList(CMD_LC_GetUserNormalMail, fromPlayers, static (states, page) => new LC_Cmd_NormalMail
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
        var fromHall = mails.FindAll(static mail => mail.IsFromHall).ConvertAll(SystemTitle);
        player.SendList(CMD_LC_GetUserSystemMail, fromHall, static (states, page) => new LC_Cmd_SystemMail
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    private static tagNormalMailTitle NormalTitle(Mail mail) =>
        new()
        {
            MailID = mail.ID,
            SrcUserID = mail.From,
            SrcFaceID = mail.Face,
            SrcNickName = mail.Name,
            bDiffTime = mail.Age,
            bIsRead = mail.IsRead,
            SendTimeLog = mail.Time,
            bIsExistsReward = mail.HasGift,
        };

    private static tagSystemMailTitle SystemTitle(Mail mail) =>
        new()
        {
            MailID = mail.ID,
            bDiffTime = mail.Age,
            bIsRead = mail.IsRead,
            bIsExistsItem = mail.HasGift,
            SendTimeLog = mail.Time,
        };

    /// <summary>Shows the player a red dot while he has unread mails.</summary>
    private static void UpdateMark(Player player)
    {
        var hasUnread = player.State<Box>().Mails.Exists(static mail => !mail.IsRead);
        player.Mark(RoleMessageType.RMT_Mail, hasUnread);
    }

    /// <summary>Sends the player a mail that he opens, and marks it as read.</summary>
    private void SendMail(Player player, uint mailID)
    {
        var mail = player.State<Box>().Mails.Find(mail => mail.ID == mailID);
        if (mail is null)
        {
            player.Send(CMD_LC_ReadMailError, new LC_Cmd_GetMailError { dwMailID = mailID });
            return;
        }
        mail.IsRead = true;
        if (mail.IsFromHall)
            player.Send(CMD_LC_ReadSystemMail, new LC_Cmd_GetSystemMail
            {
                MailInfo = new()
                {
                    MailID = mail.ID,
                    Context = mail.Text,
                    RewardID = mail.RewardID,
                    RewardSum = mail.RewardSum,
                    bDiffTime = mail.Age,
                    bIsRead = true,
                    bIsExistsReward = mail.HasGift,
                    SendTimeLog = mail.Time,
                },
            });
        else
            player.Send(CMD_LC_ReadNormalMail, new LC_Cmd_GetNormalMail
            {
                MailInfo = new()
                {
                    MailID = mail.ID,
                    SrcUserID = mail.From,
                    SrcFaceID = mail.Face,
                    SrcNickName = mail.Name,
                    Context = mail.Text,
                    bDiffTime = mail.Age,
                    bIsRead = true,
                    SendTimeLog = mail.Time,
                },
            });
        UpdateMark(player);
    }

    private void OnDelete(Player player, CL_Cmd_DelMail cmd)
    {
        // A mail whose reward wasn't taken can't be deleted, not even by mistake.
        var deletedCount = player.State<Box>().Mails.RemoveAll(mail => mail.ID == cmd.dwMailID && !mail.HasGift);
        player.Send(CMD_LC_DelUserMail, new LC_Cmd_DelMail { dwMailID = cmd.dwMailID, Result = deletedCount > 0 });
        UpdateMark(player);
    }

    /// <summary>Gives the player the reward in a mail. False if there is none, or if he has no room for it.</summary>
    private bool TryTakeReward(Player player, uint mailID)
    {
        var mail = player.State<Box>().Mails.Find(mail => mail.ID == mailID);
        if (mail is null || !mail.HasGift)
            return false;
        var reward = Hall.Config.GetRewardOnceByID(mail.RewardID);
        var gift = reward?.RewardItemVec ?? [];
        // The mail keeps its reward until the player has room for all of it. RewardSum is how many times he gets the
        // reward.
        var hasRoom = gift.All(item => player.HasRoom(item.ItemID, item.ItemSum * (ulong)mail.RewardSum));
        if (!hasRoom)
            return false;
        mail.IsTaken = true;
        mail.IsRead = true;
        foreach (var item in gift)
            player.Give(item.ItemID, item.ItemSum * mail.RewardSum, item.LastMin);
        UpdateMark(player);
        return true;
    }

    private sealed class Box
    {
        public uint LastID { get; set; }

        public bool IsWelcomed { get; set; }

        public List<Mail> Mails { get; set; } = [];
    }

    private sealed class Mail
    {
        public uint ID { get; set; }

        /// <summary>The sender's ID; 0 for the hall.</summary>
        public uint From { get; set; }

        /// <summary>ID of the player who caused this mail of the hall, for example by a present; 0 for none.</summary>
        public uint Cause { get; set; }

        public string Name { get; set; } = "";

        public uint Face { get; set; }

        public string Text { get; set; } = "";

        public ushort RewardID { get; set; }

        public uint RewardSum { get; set; }

        public bool IsTaken { get; set; }

        public bool IsRead { get; set; }

        public long Time { get; set; }

        public int Day { get; set; }

        /// <summary>Days since the mail was sent, as of the last update.</summary>
        public byte Age { get; set; }

        public bool IsFromHall => From == 0;

        /// <summary>Whether the hall has sent this mail because of another player, for example for a present.</summary>
        public bool IsPresent => Cause != 0;

        /// <summary>Whether the mail has a reward that wasn't taken yet.</summary>
        public bool HasGift => RewardID != 0 && !IsTaken;

        /// <summary>ID of the player who sent or caused the mail; 0 for the hall.</summary>
        public uint Writer => IsFromHall ? Cause : From;
    }
}
