using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Mail to players, from the hall and from each other. An attached reward is theirs once they take it.
/// </summary>
public sealed class MailBox : Feature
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
        OnPlayer<CL_Cmd_GetUserMail>(CMD_CL_GetUserMail, (player, _) =>
        {
            DropOld(player);
            ShowMark(player);
            var mails = player.State<Box>().Mails.ToLookup(static mail => mail.From == 0);
            player.SendList(CMD_LC_GetUserNormalMail, [.. mails[false].Select(NormalTitle)], static (states, page) =>
                new LC_Cmd_NormalMail
                {
                    States = states,
                    Sum = (ushort)page.Length,
                    Array = page,
                }
            );
            player.SendList(CMD_LC_GetUserSystemMail, [.. mails[true].Select(SystemTitle)], static (states, page) =>
                new LC_Cmd_SystemMail
                {
                    States = states,
                    Sum = (ushort)page.Length,
                    Array = page,
                }
            );
        });
        OnPlayer<CL_Cmd_GetMailContext>(CMD_CL_ReadMail, (player, cmd) => Open(player, cmd.dwMailID));
        OnPlayer<CL_Cmd_GetMailItem>(CMD_CL_GetMailItem, (player, cmd) =>
            player.Send(
                CMD_LC_GetMailItem,
                new LC_Cmd_GetMailItem { dwMailID = cmd.dwMailID, Result = Take(player, cmd.dwMailID) }
            )
        );
        OnPlayer<CL_Cmd_DelMail>(CMD_CL_DelUserMail, (player, cmd) =>
        {
            // A mail whose reward wasn't taken can't be deleted, not even by mistake.
            var isGone = player.State<Box>().Mails.RemoveAll(mail => mail.ID == cmd.dwMailID && !mail.HasGift) > 0;
            player.Send(CMD_LC_DelUserMail, new LC_Cmd_DelMail { dwMailID = cmd.dwMailID, Result = isGone });
            ShowMark(player);
        });
        OnPlayer<CL_Cmd_SendUserMail>(CMD_CL_SendUserMail, (player, cmd) =>
        {
            var other = hall.Accounts.Find(cmd.dwDestUserID);
            var isSent =
                other is not null
                && other != player
                && hall.Get<Friends>().TieOf(other, player.ID) != RoleRelation.Blacklisted
                && hall.Config.m_ErrorString.CheckStringIsError(
                    1,
                    LongestMail,
                    cmd.Context,
                    StringCheckType.SCT_Normal
                );
            if (isSent)
                Put(
                    other!,
                    new()
                    {
                        From = player.ID,
                        Name = player.Role.NickName,
                        Face = player.Role.dwFaceID,
                        Text = cmd.Context,
                    }
                );
            player.Send(
                CMD_LC_SendUserMailResult,
                new LC_Cmd_SendUserMailResult { DestUserID = cmd.dwDestUserID, Result = isSent }
            );
        });
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here.Where(player => !m_Welcomed.Contains(player.ID)))
            {
                var box = player.State<Box>();
                if (box.IsWelcomed)
                {
                    m_Welcomed.Add(player.ID);
                    continue;
                }
                box.IsWelcomed = true;
                Send(
                    player,
                    "Welcome aboard! Here is some gold to begin with. Call your friends when you meet the great whale.",
                    "欢迎来到海上！这点金币先拿去练练手，遇到大鲸鱼记得叫上朋友。",
                    Goods.Gold,
                    WelcomeGold
                );
            }
        });
    }

    /// <summary>
    /// Removes each "[" from a player's name, so that it can't begin a colour code in a mail of the hall.
    /// </summary>
    public static string WithoutBrackets(string name) => name.Replace("[", "", StringComparison.Ordinal);

    /// <summary>
    /// Sends a player a mail from the hall, even while he is away. Clients replace "{ItemName:ItemID=101}" and
    /// "{MonthName:MonthID=1}" with the names.
    /// </summary>
    /// <param name="itemID">The attached item; 0 for none.</param>
    public void Send(Player player, string english, string chinese, uint itemID = 0, uint amount = 0)
    {
        var (reward, sum) = itemID == 0 || amount == 0 ? default : RewardOf(itemID, amount);
        SendReward(player, english, chinese, reward, sum);
    }

    /// <summary>
    /// Sends a mail from the hall with a reward of the table FishRewardInfo, which the player gets
    /// <paramref name="times"/> times.
    /// </summary>
    /// <param name="rewardID">The reward's ID; 0 for none.</param>
    /// <param name="cause">ID of the player who caused the mail; 0 for none. Earlier mails that he caused are merged
    /// into it if they have the same reward and it wasn't taken yet.</param>
    public void SendReward(
        Player player,
        string english,
        string chinese,
        ushort rewardID,
        uint times = 1,
        uint cause = 0
    ) =>
        Put(
            player,
            new()
            {
                Cause = cause,
                Text = Hall.SpeaksEnglish ? english : chinese,
                RewardID = rewardID,
                RewardSum = rewardID == 0 ? 0 : times,
            }
        );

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

    private static void ShowMark(Player player) =>
        player.Mark(RoleMessageType.RMT_Mail, player.State<Box>().Mails.Exists(static mail => !mail.IsRead));

    /// <summary>
    /// Finds a reward that brings the item, and how many times it is needed for the amount: a mail can't hold the item
    /// itself. Uses the largest reward that divides the amount, to keep that number small.
    /// </summary>
    private (ushort ID, uint Times) RewardOf(uint itemID, uint amount)
    {
        var (id, size) = Hall
            .Config.m_RewardConfig.RewardMap.Where(reward =>
                reward.Value.RewardItemVec is [{ LastMin: 0 } only]
                && only.ItemID == itemID
                && only.ItemSum > 0
                && amount % only.ItemSum == 0
            )
            .Select(static reward => (reward.Key, reward.Value.RewardItemVec[0].ItemSum))
            .DefaultIfEmpty()
            .MaxBy(static reward => reward.ItemSum);
        return id != 0
            ? (id, amount / size)
            : throw new ArgumentException($"No reward brings {amount} of item {itemID}.");
    }

    private void Put(Player player, Mail mail)
    {
        var box = player.State<Box>();
        var joined = box.Mails.FindAll(waiting =>
            waiting.HasGift && waiting.Cause != 0 && (waiting.Cause, waiting.RewardID) == (mail.Cause, mail.RewardID)
        );
        if (joined.Count == 0)
            DropOld(player, mail);
        mail.ID = ++box.LastID;
        mail.Time = Hall.Now;
        mail.Day = Hall.Day;
        // The merged mail keeps the ID of the old one, whose reward the player may be taking just now.
        foreach (var waiting in joined)
        {
            mail.ID = waiting.ID;
            mail.RewardSum = mail.RewardSum + waiting.RewardSum;
        }
        box.Mails.Add(mail);
        if (mail.From == 0)
            player.Send(CMD_LC_AddSystemTitle, new LC_Cmd_AddSystemMail { MailInfo = SystemTitle(mail) });
        else
            player.Send(CMD_LC_AddNormalTitle, new LC_Cmd_AddNormalMail { MailInfo = NormalTitle(mail) });
        // Deletes the old mails after the new one was sent: a player who is reading an old one continues with the new
        // one.
        foreach (var waiting in joined)
            Drop(player, waiting);
        ShowMark(player);
    }

    /// <summary>
    /// Deletes mails that are too old, and those that exceed the limit, also counting <paramref name="coming"/>. Mails
    /// whose reward wasn't taken stay.
    /// </summary>
    private void DropOld(Player player, Mail? coming = null)
    {
        var mails = player.State<Box>().Mails;
        var limits = Hall.Config.m_MailConfig;
        foreach (var mail in mails)
            mail.Age = (byte)Math.Clamp(Hall.Day - mail.Day, 0, VeryOld);
        foreach (var old in mails.FindAll(mail => mail.Age > limits.MailLimitDay && !mail.HasGift))
            Drop(player, old);
        while (
            mails.Count + (coming is null ? 0 : 1) > limits.MaxUserMailSum
            && LeastMissed(player, coming?.Writer ?? 0) is { } mail
        )
            Drop(player, mail);
    }

    private static void Drop(Player player, Mail mail)
    {
        player.State<Box>().Mails.Remove(mail);
        player.Send(CMD_LC_DelUserMail, new LC_Cmd_DelMail { dwMailID = mail.ID, Result = true });
    }

    /// <summary>
    /// Returns the mail that is deleted first if there are too many; null if all have untaken rewards. Players'
    /// presents whose reward was taken go first, then strangers' mails before those of friends and the hall, and among
    /// these the ones by <paramref name="writer"/>, who is sending a new one. So nobody can push out mails that matter
    /// to the player.
    /// </summary>
    private Mail? LeastMissed(Player player, uint writer) =>
        player
            .State<Box>()
            .Mails.Where(static mail => !mail.HasGift)
            .MinBy(mail =>
                (
                    mail is not { IsTaken: true, Cause: not 0 },
                    mail.Writer == 0 || Hall.Get<Friends>().TieOf(player, mail.Writer) == RoleRelation.Friend,
                    mail.Writer != writer
                )
            );

    private void Open(Player player, uint mailID)
    {
        if (player.State<Box>().Mails.Find(mail => mail.ID == mailID) is not { } mail)
        {
            player.Send(CMD_LC_ReadMailError, new LC_Cmd_GetMailError { dwMailID = mailID });
            return;
        }
        mail.IsRead = true;
        if (mail.From == 0)
            player.Send(
                CMD_LC_ReadSystemMail,
                new LC_Cmd_GetSystemMail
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
                }
            );
        else
            player.Send(
                CMD_LC_ReadNormalMail,
                new LC_Cmd_GetNormalMail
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
                }
            );
        ShowMark(player);
    }

    private bool Take(Player player, uint mailID)
    {
        if (player.State<Box>().Mails.Find(mail => mail.ID == mailID) is not { HasGift: true } mail)
            return false;
        var gift = Hall.Config.GetRewardOnceByID(mail.RewardID)?.RewardItemVec ?? [];
        // The mail keeps its reward until the player has room for all of it.
        if (gift.Any(item => !player.HasRoom(item.ItemID, item.ItemSum * (ulong)mail.RewardSum)))
            return false;
        mail.IsTaken = true;
        mail.IsRead = true;
        foreach (var item in gift)
            player.Give(item.ItemID, item.ItemSum * mail.RewardSum, item.LastMin);
        ShowMark(player);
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

        public bool HasGift => RewardID != 0 && !IsTaken;

        /// <summary>ID of the player who sent or caused the mail; 0 for the hall.</summary>
        public uint Writer => From == 0 ? Cause : From;
    }
}
