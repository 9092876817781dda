/*
 * Draws the rank list of the open tab and the player's own row, and requests last week's prizes.
 * InitAndBindEvent creates the tabs first, because the other methods find their list through Type,
 * which reads the chosen tab. UpdateRankContent fills the list and then calls UpdateMyRankContent,
 * which refreshes the own row, the money labels and, through CheckIsHaveReward, the prize marks.
 * Changes of tab, list or friends take this full path, while role, rank and reward events only run
 * its second half.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Ranks;

/// <summary>
/// Shows today's best players in five lists, with the player's own rank, and hands out the prizes for last week's
/// ranks.
/// </summary>
[Layout("HallRes/UI/", "RankWind")]
public sealed class HallLoginUI_Rank : BaseWnd
{
    private const string UnrankedText = "999";
    private const float TipSeconds = 1;
    private const int LongestName = 11;

    [At("Tabs")] private readonly Node m_RankLeftBtns = null!;
    [At("List")] private readonly ScrollArea m_UIScrollView = null!;
    [At("List/Grid")] private readonly Grid m_Grid = null!;
    [At("HaveNone")] private readonly Node m_HaveNone = null!;
    [At("HaveNone/Label")] private readonly Label m_WhyNone = null!;
    [At("Me")] private readonly Node m_MyRankItem = null!;
    [At("Me/Claim")] private readonly PushButton m_GetRewards = null!;
    [At("Money/Gold")] private readonly Label m_CoinLabel = null!;
    [At("Money/Diamonds")] private readonly Label m_DamondLabel = null!;
    [At("Money/Gold/CoinAdd")] private readonly PushButton m_CoinAdd = null!;
    [At("Money/Diamonds/DiamondAdd")] private readonly PushButton m_DiamondAdd = null!;
    private Tabs m_Tabs = null!;

    protected override bool IsPopUp => true;

    private static PlayerRole Player => PlayerRole.Instance;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    /// <summary>The open list. The tabs have the order of <see cref="RankType"/>, which begins with 1.</summary>
    private RankType Type => (RankType)(m_Tabs.Chosen + 1);

    public void InitGameObj() => OpenUI(OpenUIStyle.ScaleFade);

    protected override void InitAndBindEvent()
    {
        // The initial tab is chosen before Changed gets its handler, so this choice doesn't run
        // the handler.
        m_Tabs = new(m_RankLeftBtns.Children) { Chosen = (int)RankType.Gold_Rank - 1 };
        m_Tabs.Changed += _ =>
        {
            UpdateRankContent();
            // Only a change of tab goes back to the top. The events below call UpdateRankContent
            // without this step, so that a player who is reading further down isn't sent back by
            // it.
            m_UIScrollView.Position = 0;
        };
        m_GetRewards.Clicked += ClaimReward;
        m_MyRankItem.OnClick("Head", static () => Tip("MineAccoutCanNotCheck", TipSeconds));
        m_CoinAdd.Clicked += static () => Windows.ShowPayWnd(PayType.Gold);
        m_DiamondAdd.Clicked += static () => Windows.ShowPayWnd(PayType.Diamond);

        var minutes = FishConfig.Instance.m_FishUpdate.RankMinutes;
        m_BaseWndObject!.SetText("Renewed", StringTable.Instance.GetString("RankRefresTips", minutes));

        // Requests the player's ranks of last week: prizes can only be claimed when they are known.
        Player.RankManager.GetWeekRankInfo();
        HallRanks.Instance.Follow(m_BaseWndObject!, UpdateRankContent);
        Follow<tagRoleChangeEvent>(UpdateMyRankContent);
        Hear<tagRankChangeEvent>(_ => UpdateMyRankContent());
        Hear<tagRankGetRewardEvent>(_ => UpdateMyRankContent());
        // Friend events redraw the whole list, because each row's AddFriend button depends on the
        // player's relations.
        Hear<tagFriendLoadEvent>(_ => UpdateRankContent());
        Hear<tagFriendAddEvent>(_ => UpdateRankContent());
    }

    private void ClaimReward()
    {
        // Claims for the open tab only, so a player with prizes in several lists has to claim each
        // from its own tab.
        var isSent = Player.RankManager.GetWeekRankReward((byte)Type);
        m_GetRewards.Await<LC_Cmd_GetRankReward>(isSent, ButtonVerbs.Moment, Request.ShortPatience);
    }

    private void UpdateRankContent()
    {
        // Sorted by rank into a new array, so the order in which HallRanks holds the entries
        // doesn't matter for the display.
        tagRankInfo[] entries = [.. HallRanks.Instance[(byte)Type].OrderBy(static entry => entry.bIndex)];
        m_HaveNone.Shown = entries.Length == 0;
        m_WhyNone.Text = HallRanks.Instance.WhyNone("Rank_None");
        m_Grid.Fill(entries, ShowRankInfo);
        UpdateMyRankContent();
    }

    private void ShowRankInfo(Node row, tagRankInfo entry)
    {
        var isMe = entry.dwUserID == Player.RoleMe.GetUserID();
        var name = Utility.GetNameStr(entry.NickName, LongestName);
        var value = RankRow.Write(Type, entry.Param);
        RankRow.Show(row, Type, entry.dwFaceID, entry.dwUserID, name, value);
        row.Need<Sprite>().Name = isMe ? "row-on" : "row";
        // Ranks up to 3 show a crown in place of the number: rank 2 gets the sprite Rank_Crown2
        // and an empty text, rank 4 the text 4 and an empty sprite name.
        var hasCrown = entry.bIndex <= 3;
        row.SetText("Place", hasCrown ? "" : $"{entry.bIndex}");
        row.SetSprite("Place/Crown", hasCrown ? $"Rank_Crown{entry.bIndex}" : "");
        row.At("Vip").Shown = entry.VipLevle > 0;
        row.SetText("Vip/Label", $"v{entry.VipLevle}");
        row.SetText("Reward", RankRow.RewardOf(Type, entry.bIndex));
        row.OnClick("Head", () => OnClickHead(entry, isMe));
        // The button is disabled on the player's own row and for users with whom IsExitesRelation
        // already finds a relation.
        var canBeFriend = !isMe && !Player.RelationManager.IsExitesRelation(entry.dwUserID);
        row.At("AddFriend").Need<PushButton>().IsEnabled = canBeFriend;
        row.OnClick("AddFriend", () => Windows.ApplyAddFriend(entry.dwUserID, null));
    }

    /// <summary>
    /// The player's own entry only brings up a tip. For others, the name card receives the entry's
    /// NickName itself, not the text that GetNameStr made for the row.
    /// </summary>
    private static void OnClickHead(tagRankInfo entry, bool isMe)
    {
        if (isMe)
        {
            Tip("MineAccoutCanNotCheck", TipSeconds);
            return;
        }
        Player.QueryManager.QueryUserByUserID(entry.dwUserID);
        Windows.SetNameCardsUIMailInfo(entry.NickName, entry.dwFaceID);
    }

    private void UpdateMyRankContent()
    {
        var me = Player.RoleMe;
        // The value is read from the player's role, not from the list, so the row is filled even
        // if he isn't listed, and it can differ from his listed value. Charm is the default case.
        long value = Type switch
        {
            RankType.Level_Rank => me.GetLevel(),
            RankType.Gold_Rank => me.GetGlobel(),
            RankType.Achievement_Rank => me.GetAchievementPoint(),
            RankType.Medal_Rank => me.GetMedal(),
            _ => RoleCharm.GetCharmValue(),
        };
        var valueText = RankRow.Write(Type, value);
        RankRow.Show(m_MyRankItem, Type, me.GetFaceID(), me.GetUserID(), me.GetNickName(), valueText);
        // The place, unlike the value, comes from the list. A player without an entry there gets
        // UnrankedText, however high his value is.
        var listed = HallRanks.Instance[(byte)Type].FirstOrDefault(entry => entry.dwUserID == me.GetUserID());
        m_MyRankItem.SetText("Place", listed is null ? UnrankedText : $"{listed.bIndex}");
        m_CoinLabel.Text = Utility.NumberToStr(me.GetGlobel());
        m_DamondLabel.Text = Utility.NumberToStr(me.GetCurrency());
        CheckIsHaveReward();
    }

    /// <summary>
    /// Marks each tab that has an unclaimed prize with a red dot, and colours the claim button if the open list has
    /// one.
    /// </summary>
    private void CheckIsHaveReward()
    {
        // Tabs count from 0 and lists from 1, so tab 0 asks for list 1 and tab 1 for list 2. All
        // tabs are checked, not just the open one.
        for (var tab = 0; tab < m_RankLeftBtns.Children.Count; tab++)
        {
            var listID = (byte)(tab + 1);
            m_Tabs.Warn(tab, Player.RankManager.HasReward(listID));
        }
        m_GetRewards.Look = Player.RankManager.HasReward((byte)Type) ? "button-orange" : "button-blue";
    }
}
