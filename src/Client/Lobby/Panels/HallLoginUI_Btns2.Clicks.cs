using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.Lobby.Panels.HallMainBtnType;

namespace Dorvane.Client.Lobby.Panels;

public sealed partial class HallLoginUI_Btns2
{
    private static HallLogicUI? Lobby => HallRunTimeInfo.Instance.Login_UI;

    public void OnBtnClick(HallMainBtnType kind)
    {
        switch (kind)
        {
            case MonthCard:
                Windows.ShowMonthCardWnd();
                break;
            case Sign:
                Lobby?.SignInWind.InitGameObj();
                break;
            case Activity:
                Lobby?.ChangeHallWind(Hall_State.Hall_Activity);
                break;
            case AboutOur or Service:
                Windows.ShowAboutOurWnd();
                break;
            case Setting:
                Windows.ShowSettingWind();
                break;
            case Friend:
                Lobby?.IfKnown(static () => Windows.ShowFriendSysWnd(0));
                break;
            case Email:
                Lobby?.IfKnown(static () => Windows.ShowFriendSysWnd(1));
                break;
            case Rank:
                Lobby?.IfKnown(static () => Lobby?.RankWind.InitGameObj());
                break;
            case HallMainBtnType.Shop or CoinAdd:
                Windows.ShowPayWnd(PayType.Gold);
                break;
            case Bag:
                Lobby?.IfKnown(static () => Lobby?.UserInfo.InitGameOnject(false));
                break;
            case BackToLogin:
                Leave();
                break;
            case VipBtn:
                Windows.ShowVipWnd();
                break;
            case FirstRecharge:
                Windows.ShowGiftShopUI();
                break;
            case Promoter:
                Windows.ShowInviteFriend();
                break;
            case ShareDay:
                Windows.ShowShareDayWnd();
                break;
            case HallMainBtnType.Tamsel:
                if (HallLogicUI.IsKnown() && Lobby?.IsCheckTamsel(FishConfig.Instance.m_TamselConfig.JoinVip) != true)
                    Windows.EnterTamsel();
                break;
            case HallMainBtnType.Quorvik:
                Player.RoleQuorvik.OnLoadHuntingData(true, false);
                break;
            case DiamondAdd:
                Windows.ShowPayWnd(PayType.Diamond);
                break;
            case CoinBtn or ExchangeShop:
                Windows.ShowExchangeShop();
                break;
            case HallMainBtnType.Task:
                Lobby?.ChangeHallWind(Hall_State.Hall_Information);
                break;
            case Funds:
                Windows.ShowFishFundsWnd();
                break;
            case Back:
                GoBack();
                break;
            case ExchangeCode:
                Lobby?.CDKeyWnd.ShowCDKeyWnd();
                break;
            case PromotionActivity:
                Windows.ShowPromotionActivity();
                break;
            case BindPhone:
                ShowRealName();
                break;
            case QuickStart:
                JoinLastRoom();
                break;
            case HallMainBtnType.ActivityGift:
                Windows.ShowActivityGift();
                break;
            case Velvoo:
                ShareGame();
                break;
        }
    }

    public static void ShareGame()
    {
        if (
            SDKFacebook.Instance.ShareLink(
                ServerSetting.Instance.ReadServerConfig("shareLink", ServerSetting.Instance.Website)
            )
        )
            Windows.ShowSystemTipsUI(StringTable.Instance.GetString("Lobby_Shared"), 2, true);
    }

    private static PlayerRole Player => PlayerRole.Instance;

    private static void Leave()
    {
        Windows.CloseSettingWind();
        if (!Windows.AskToLeaveRoom() && Lobby is not null)
            LogicManager.Instance.LogOff();
    }

    private void GoBack()
    {
        if (
            Lobby
            is not
            {
                GetWindStatue: Hall_State.Hall_SelectRoom
                    or Hall_State.Hall_Information
                    or Hall_State.Hall_Contest
                    or Hall_State.Hall_MiniGames
            } lobby
        )
            return;
        lobby.ChangeHallWind(Hall_State.Hall_Mian);
        SetBtnUIStatue(WindBtnStatue.HallBtn_Mian);
    }

    private void ShowRealName()
    {
        if (!HallLogicUI.IsKnown() || Player.EntityManager.GetRoleEntityInfo() is not { } entity)
            return;
        if (entity.Name.Length == 0)
        {
            Windows.ShowRealnameAuth();
            return;
        }
        m_BtnDic[BindPhone].Shown = false;
        Windows.Tip("UOM_Operate_RealNameVerification_Finish", 1.5f);
    }

    private static void JoinLastRoom()
    {
        var last = RunningClient.Current.Host.Preferences.Get("LastGameRoom");
        HallRunTimeInfo.Instance.Login?.JoinRoom(
            byte.TryParse(last, NumberStyles.None, CultureInfo.InvariantCulture, out var room) ? room : (byte)0
        );
    }
}
