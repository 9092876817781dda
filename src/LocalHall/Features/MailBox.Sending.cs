using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Puts new mails into players' mailboxes, and removes old ones to make room.</summary>
public sealed partial class MailBox
{
    /// <summary>
    /// Sends a player a mail from the hall, even while he is away. Clients replace "{ItemName:ItemID=101}" and
    /// "{MonthName:MonthID=1}" with the names.
    /// </summary>
    /// <param name="itemID">The attached item; 0 for none.</param>
    public void Send(Player player, string english, string chinese, uint itemID = 0, uint amount = 0)
    {
        var hasItem = itemID != 0 && amount != 0;
        var (rewardID, times) = hasItem ? RewardWith(itemID, amount) : default;
        SendReward(player, english, chinese, rewardID, times);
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
        Deliver(player, new()
        {
            Cause = cause,
            Text = Hall.SpeaksEnglish ? english : chinese,
            RewardID = rewardID,
            RewardSum = rewardID == 0 ? 0 : times,
        });

    /// <summary>Sends the player the welcome mail if he hasn't got it yet.</summary>
    private void Welcome(Player player)
    {
        var box = player.State<Box>();
        if (box.IsWelcomed)
        {
            m_Welcomed.Add(player.ID);
            return;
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

    /// <summary>Delivers a mail that a player has written to another one.</summary>
    private void OnSend(Player player, CL_Cmd_SendUserMail cmd)
    {
        var other = Hall.Accounts.Find(cmd.dwDestUserID);
        var mayWrite = other is not null && MayWrite(player, other);
        var isSent = mayWrite && IsAllowedText(cmd.Context, minLength: 1, LongestMail);
        if (isSent)
            Deliver(other!, new()
            {
                From = player.ID,
                Name = player.Role.NickName,
                Face = player.Role.dwFaceID,
                Text = cmd.Context,
            });
        player.Send(
            CMD_LC_SendUserMailResult,
            new LC_Cmd_SendUserMailResult { DestUserID = cmd.dwDestUserID, Result = isSent }
        );
    }

    /// <summary>Whether a player may send mails to another one: not to himself, nor to one who blocks him.</summary>
    private bool MayWrite(Player writer, Player recipient)
    {
        if (writer == recipient)
            return false;
        return Hall.Get<Friends>().RelationOf(recipient, writer.ID) != RoleRelation.Blacklisted;
    }

    /// <summary>
    /// Finds a reward that brings the item, and how many times it is needed for the amount: a mail can't hold the item
    /// itself. Uses the largest reward that divides the amount, to keep that number small.
    /// </summary>
    private (ushort ID, uint Times) RewardWith(uint itemID, uint amount)
    {
        ushort largestID = 0;
        var largestSum = 0u;
        foreach (var (id, reward) in Hall.Config.m_RewardConfig.RewardMap)
        {
            // The reward must consist of this item alone, and the player must keep it for ever.
            if (reward.RewardItemVec.Count != 1)
                continue;
            var item = reward.RewardItemVec[0];
            var isKeptForEver = item.LastMin == 0;
            if (item.ItemID != itemID || !isKeptForEver)
                continue;
            if (item.ItemSum <= largestSum || amount % item.ItemSum != 0)
                continue;
            largestID = id;
            largestSum = item.ItemSum;
        }
        if (largestID == 0)
            throw new ArgumentException($"No reward brings {amount} of item {itemID}.");
        return (largestID, amount / largestSum);
    }

    /// <summary>
    /// Puts a new mail into the player's box, and informs him. Earlier mails are merged into it if the same player
    /// caused them, and they hold the same untaken reward.
    /// </summary>
    private void Deliver(Player player, Mail mail)
    {
        var box = player.State<Box>();
        var merged = MailsToMerge(box.Mails, mail);
        // Makes room for the new mail, unless it replaces an earlier one.
        if (merged.Count == 0)
            DropOld(player, mail);

        box.LastID++;
        // A mail that replaces an earlier one takes over its ID, since the player may be taking the earlier one's
        // reward just now.
        mail.ID = merged.Count == 0 ? box.LastID : merged[^1].ID;
        mail.Time = Hall.Now;
        mail.Day = Hall.Day;
        foreach (var earlier in merged)
            mail.RewardSum += earlier.RewardSum;

        box.Mails.Add(mail);
        if (mail.IsFromHall)
            player.Send(CMD_LC_AddSystemTitle, new LC_Cmd_AddSystemMail { MailInfo = SystemTitle(mail) });
        else
            player.Send(CMD_LC_AddNormalTitle, new LC_Cmd_AddNormalMail { MailInfo = NormalTitle(mail) });
        // Deletes the earlier mails after the new one was sent: a player who is reading one of them continues with the
        // new one. The new mail has the ID of the last earlier one, but stays: of two mails with the same ID, the
        // client deletes the first.
        foreach (var earlier in merged)
            Delete(player, earlier);
        UpdateMark(player);
    }

    /// <summary>The earlier mails that the same player caused, and that hold the same untaken reward.</summary>
    private static List<Mail> MailsToMerge(List<Mail> mails, Mail newMail)
    {
        if (!newMail.IsPresent)
            return [];
        return mails.FindAll(earlier =>
            earlier.HasGift && earlier.Cause == newMail.Cause && earlier.RewardID == newMail.RewardID
        );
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
            Delete(player, old);

        var comingCount = coming is null ? 0 : 1;
        var writer = coming?.Writer ?? 0;
        while (mails.Count + comingCount > limits.MaxUserMailSum)
        {
            var mail = LeastMissed(player, writer);
            if (mail is null)
                break;
            Delete(player, mail);
        }
    }

    private static void Delete(Player player, Mail mail)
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
    private Mail? LeastMissed(Player player, uint writer)
    {
        var candidates = player.State<Box>().Mails.Where(static mail => !mail.HasGift);
        // In descending order, the mails for which a statement is true come first.
        var leastMissedFirst = candidates
            .OrderByDescending(static mail => mail.IsPresent && mail.IsTaken)
            .ThenByDescending(IsFromStranger)
            .ThenByDescending(mail => mail.Writer == writer);
        return leastMissedFirst.FirstOrDefault();

        bool IsFromStranger(Mail mail)
        {
            // The hall's own mails have no writer.
            if (mail.Writer == 0)
                return false;
            return Hall.Get<Friends>().RelationOf(player, mail.Writer) != RoleRelation.Friend;
        }
    }
}
