/*
 * Turns a click on a lobby button into its action. BindButtons hooks the layout's buttons to
 * OnBtnClick, which picks the action by kind; the private methods hold actions that need a check
 * or several steps. Lobby and Player are looked up on each use, so nothing here keeps a stale
 * reference. Without a lobby, actions that go through Lobby do nothing.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.Lobby.Panels.HallMainBtnType;

namespace Dorvane.Client.Lobby.Panels;

public sealed partial class HallLoginUI_Btns2
{
    private const int FriendsWindow = 0;
    private const int MailWindow = 1;

    private static HallLogicUI? Lobby => HallRunTimeInfo.Instance.Login_UI;

    public void OnBtnClick(HallMainBtnType kind)
    {
        // A kind without an arm, such as End, gives null, and the click then does nothing.
        Action? action = kind switch
        {
            MonthCard => Windows.ShowMonthCardWnd,
            Sign => static () => Lobby?.SignInWind.InitGameObj(),
            Activity => static () => Lobby?.ChangeHallWind(Hall_State.Hall_Activity),
            AboutOur or Service => Windows.ShowAboutOurWnd,
            Setting => Windows.ShowSettingWind,
            Friend => static () => ShowFriendSystem(FriendsWindow),
            Email => static () => ShowFriendSystem(MailWindow),
            Rank => ShowRanks,
            HallMainBtnType.Shop or CoinAdd => static () => Windows.ShowPayWnd(PayType.Gold),
            Bag => ShowUserInfo,
            BackToLogin => GoToLogOn,
            VipBtn => Windows.ShowVipWnd,
            FirstRecharge => Windows.ShowGiftShopUI,
            Promoter => Windows.ShowInviteFriend,
            ShareDay => Windows.ShowShareDayWnd,
            HallMainBtnType.Tamsel => EnterFishPool,
            HallMainBtnType.Quorvik => OpenHunt,
            DiamondAdd => static () => Windows.ShowPayWnd(PayType.Diamond),
            CoinBtn or ExchangeShop => Windows.ShowExchangeShop,
            HallMainBtnType.Task => static () => Lobby?.ChangeHallWind(Hall_State.Hall_Information),
            Funds => Windows.ShowFishFundsWnd,
            Back => GoBack,
            ExchangeCode => static () => Lobby?.CDKeyWnd.ShowCDKeyWnd(),
            PromotionActivity => Windows.ShowPromotionActivity,
            BindPhone => ShowRealName,
            QuickStart => JoinLastRoom,
            HallMainBtnType.ActivityGift => Windows.ShowActivityGift,
            Velvoo => ShareGame,
            _ => null,
        };
        action?.Invoke();
    }

    public static void ShareGame()
    {
        var address = ServerSetting.Instance.ReadServerConfig("shareLink", ServerSetting.Instance.Website);
        var isShared = SDKFacebook.Instance.ShareLink(address);
        // The tip depends on ShareLink's result; when it returns false, nothing is shown.
        if (isShared)
            Windows.ShowSystemTipsUI(StringTable.Instance.GetString("Lobby_Shared"), 2, bScale: true);
    }

    private static PlayerRole Player => PlayerRole.Instance;

    private static void ShowFriendSystem(int window) => Lobby?.IfKnown(() => Windows.ShowFriendSysWnd(window));

    /// <summary>
    /// Reads Lobby again inside the callback, so a hall that is gone by then is skipped.
    /// </summary>
    private static void ShowRanks() => Lobby?.IfKnown(static () => Lobby?.RankWind.InitGameObj());

    private static void ShowUserInfo() =>
        Lobby?.IfKnown(static () => Lobby?.UserInfo.InitGameOnject(isgettobindphone: false));

    /// <summary>
    /// Makes the same request as InitAndBindEvent, but with isopenactive set, because here the
    /// player asked for the hunt.
    /// </summary>
    private static void OpenHunt() => Player.RoleQuorvik.OnLoadHuntingData(isopenactive: true, isrefreshui: false);

    private static void EnterFishPool()
    {
        if (!HallLogicUI.CheckIsKnown())
            return;
        // Comparing with true turns a missing lobby's null into false, so only a definite true
        // from IsCheckTamsel stops the player from entering.
        var mustBindPhone = Lobby?.IsCheckTamsel(FishConfig.Instance.m_TamselConfig.JoinVip) == true;
        if (!mustBindPhone)
            Windows.EnterTamsel();
    }

    private static void GoToLogOn()
    {
        // The settings window closes first, whatever follows. Logging off happens only if
        // AskToLeaveRoom returns false and a lobby exists.
        Windows.CloseSettingWind();
        var wasInRoom = Windows.AskToLeaveRoom();
        if (!wasInRoom && Lobby is not null)
            LogicManager.Instance.LogOff();
    }

    private void GoBack()
    {
        if (Lobby is not { } lobby)
            return;
        // Only these four states lead back to the main view; in others the click changes nothing.
        // SetBtnUIStatue must follow the panel change, as it brings back the main buttons and
        // hides the back button.
        switch (lobby.GetWindStatue)
        {
            case Hall_State.Hall_SelectRoom:
            case Hall_State.Hall_Information:
            case Hall_State.Hall_Contest:
            case Hall_State.Hall_MiniGames:
                lobby.ChangeHallWind(Hall_State.Hall_Mian);
                SetBtnUIStatue(WindBtnStatue.HallBtn_Mian);
                break;
        }
    }

    private void ShowRealName()
    {
        if (!HallLogicUI.CheckIsKnown())
            return;
        // Without an entity it can't be told whether a name is known, so neither the window nor
        // the tip appears.
        if (Player.EntityManager.GetRoleEntityInfo() is not { } entity)
            return;
        if (entity.Name.Length == 0)
        {
            Windows.ShowRealnameAuth();
            return;
        }
        // The indexer needs an entry for BindPhone. Neither SwitchableButtons nor ButtonOf lists
        // that kind, so the entry stays once BindButtons has added it.
        m_BtnDic[BindPhone].Shown = false;
        Windows.Tip("UOM_Operate_RealNameVerification_Finish", 1.5f);
    }

    private static void JoinLastRoom()
    {
        // A stored "7" joins room 7. Text with a sign or a space, or a number above 255 such as
        // "300", fails to parse and leaves 0.
        var last = RunningClient.Current.Host.Preferences.Get("LastGameRoom");
        // Room 0 if there is no last one.
        _ = byte.TryParse(last, NumberStyles.None, CultureInfo.InvariantCulture, out var room);
        HallRunTimeInfo.Instance.Login?.JoinRoom(room);
    }
}
