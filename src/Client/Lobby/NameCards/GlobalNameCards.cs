/*
 * Shows one player's card, whose content depends on where it was opened and on whether it is the
 * player's own. ShowNameCardsUI stores the place and the user ID, then opens the window;
 * InitAndBindEvent sets up the tabs, the gifts and the friend button, and requests the profile if
 * Owner has none yet. Owner looks the data up afresh on each use, so SetCardsInfo can run on any
 * change and simply stops while the data is missing. HearChanges connects the events that redraw
 * or close the card.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Goals;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Lobby.NameCards.CardsParentUIType;

namespace Dorvane.Client.Lobby.NameCards;

/// <summary>
/// A player's name card: his profile, and gifts for him. The player's own card also has the daily tasks. Nothing in the
/// client opens this window.
/// </summary>
[Layout("ExtraRes/UI/Predab/NameCards/", "Name_Card_Dlg")]
public sealed class GlobalNameCards : BaseWnd
{
    [At("0/0")] private readonly PushButton m_Close = null!;
    [At("1")] private readonly Node m_ProfileTab = null!;
    [At("2")] private readonly Node m_TaskTab = null!;
    [At("2/1")] private readonly Node m_WarnintObj = null!;
    [At("3")] private readonly Node m_CardsUI = null!;
    [At("4")] private readonly Node m_TaskUI = null!;
    [At("3/14")] private readonly PushButton m_AddFriend = null!;
    private CardsParentUIType m_ParentType;
    private uint m_PlayerID;
    /// <summary>
    /// The answer to the query for this card's player. It is cleared at each opening, so that the
    /// previous player's data can't appear on a new card.
    /// </summary>
    private QueryRole? m_Found;
    private NameCardGifts? m_Gifts;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    private static PlayerRole Player => PlayerRole.Instance;

    private bool IsMySelf => m_PlayerID == Player.RoleMe.GetUserID();

    /// <summary>The player whom the card shows; null until his data has arrived.</summary>
    private RoleBase? Owner
    {
        get
        {
            if (IsMySelf)
                return Player.RoleMe;
            // A friend's data comes from the friend list and a player at the table from the
            // table's roles, so changes there show up at the next redraw. The other places have no
            // such list and use the queried role.
            return m_ParentType switch
            {
                Friend_Head => Player.RelationManager.GetFriendMap()?.GetValueOrDefault(m_PlayerID),
                Scene_Head => Player.TableManager.GetTableRole(m_PlayerID),
                _ => m_Found,
            };
        }
    }

    /// <summary>Opens a player's card. If a card is already open, nothing changes.</summary>
    public void ShowNameCardsUI(CardsParentUIType parent, uint playerID)
    {
        // Returning early also protects the stored ID and place, which the handlers of the open
        // card still read.
        if (m_BaseWndObject is not null)
            return;
        // These fields must be set before OpenUI, because the setup in InitAndBindEvent depends on
        // them.
        m_ParentType = parent;
        m_PlayerID = playerID;
        m_Found = null;
        OpenUI(OpenUIStyle.None);
    }

    public override void ShutDown()
    {
        // The gifts have their own ShutDown, which runs while the window still exists. They are
        // null if no card was ever opened.
        m_Gifts?.ShutDown();
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        GlobalHallUIMgr.Instance.CloseNameCardUI = ShutDown;
        // Another player's card has no task tab, and its task list isn't created either.
        m_TaskTab.Shown = IsMySelf;
        _ = new Tabs([m_ProfileTab, m_TaskTab], m_CardsUI, m_TaskUI) { IsOneChosen = true };
        if (IsMySelf)
        {
            _ = new HallLoginUI_Task(m_TaskUI);
            Follow<tagRoleStatesChangeEvent>(() => m_WarnintObj.Shown = Player.RoleStatesMessage.GetTaskStates());
        }
        // Owner is passed as a function because the role may still be null here and arrive later.
        m_Gifts = new(m_CardsUI, m_PlayerID, m_ParentType, () => Owner, ShutDown);

        m_AddFriend.Node.Shown = !IsMySelf;
        // Stays visible but disabled for a player who is already related to this one, or whose
        // card was opened from the friend list.
        m_AddFriend.IsEnabled = m_ParentType != Friend_Head && !Player.RelationManager.IsExitesRelation(m_PlayerID);
        m_AddFriend.Clicked += () => GlobalHallUIMgr.Instance.ApplyAddFriend(m_PlayerID, null);

        HearChanges();
        // Asks the hall only if no local source knows the player; the answer comes back as
        // tagQueryRoleEvent.
        if (Owner is null)
            Player.QueryManager.QueryUserByUserID(m_PlayerID);
    }

    private void HearChanges()
    {
        Hear<tagQueryRoleEvent>(e =>
        {
            // The event carries whichever role was queried, so answers about other players must
            // not replace this card's data.
            if (e.m_Role.GetUserID() != m_PlayerID)
                return;
            m_Found = e.m_Role;
            SetCardsInfo();
        });
        Hear<tagUserChangeEvent>(e =>
        {
            // The new charm value comes with the event, so this one label is written directly
            // without reading Owner.
            if (e.DestUserID == m_PlayerID)
                m_CardsUI.SetText("Charm", $"{e.CharmValue}");
        });
        Hear<tagTableChangeEvent>(_ => SetCardsInfo());
        Hear<tagTableDelEvent>(e =>
        {
            // A card opened at the table takes its data from there, so it closes when its player
            // leaves. Cards opened elsewhere stay.
            if (m_ParentType == Scene_Head && e.dwUserID == m_PlayerID)
                ShutDown();
        });
        Hear<tagItemChangeEvent>(_ => m_Gifts?.Show());
        Follow<tagRoleChangeEvent>(SetCardsInfo);
    }

    private void SetCardsInfo()
    {
        // Runs before the check for the owner, so the gifts are refreshed even while the profile
        // is still missing.
        m_Gifts?.Show();
        if (Owner is not { } owner)
            return;
        var texts = StringTable.Instance;
        var title = FishConfig.Instance.m_TitleInfo.m_TileMap.GetValueOrDefault(owner.GetTitleID());
        m_CardsUI.SetText("Name", owner.GetNickName());
        m_CardsUI.SetText("Level", texts.GetString("Card_Level", owner.GetLevel()));
        // A title ID without an entry in the configuration gives an empty label, which also clears
        // an earlier text.
        m_CardsUI.SetText("Title", title?.TitleName ?? "");
        m_CardsUI.SetText("Charm", $"{RoleCharm.GetCharmValue(owner.GetCharmInfo())}");
        m_CardsUI.SetText("Points", $"{owner.GetAchievementPoint()}");
        m_CardsUI.SetText("Place", owner.GetIPAddress());
        m_CardsUI.SetText("Hint", texts.GetString(IsMySelf ? "Received_Charm_Props" : "Charm_Tips"));
        Faces.Show(m_CardsUI.At("Face").Need<Photo>(), owner.GetFaceID(), m_PlayerID);
        m_CardsUI.SetSprite("Gender", owner.GetGender() ? "female" : "male");
        // Level 0 leaves the label empty; level 3 is written as v3.
        m_CardsUI.SetText("Vip", owner.GetVipLevel() == 0 ? "" : $"v{owner.GetVipLevel()}");
        m_CardsUI.SetText("ID", $"ID {owner.GetGameID()}");
        // Passes on the name and avatar, so that the mail information matches the card's current
        // owner after each redraw.
        GlobalHallUIMgr.Instance.SetNameCardsUIMailInfo(owner.GetNickName(), owner.GetFaceID());
    }
}
