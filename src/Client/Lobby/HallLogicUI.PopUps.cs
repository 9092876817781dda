using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Activities;
using Dorvane.Client.Lobby.Contests;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Lobby.Profile;
using Dorvane.Client.Lobby.Ranks;
using Dorvane.Client.Lobby.SignIn;
using Dorvane.Client.Lobby.SystemNotice;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Lobby;

/// <summary>The greetings after a log-on, and the conditions for opening some windows.</summary>
public sealed partial class HallLogicUI
{
    private readonly HallLoginUI_SystemNotice m_SystemNotice = new();
    private readonly Request m_HuntTimeout = new();

    /// <summary>
    /// Whether the boss hunt must still be announced: when its turn came, the hall hadn't sent its data yet.
    /// </summary>
    private bool m_MustAnnounceHunt;

    public HallLoinUI_SignIn SignInWind { get; } = new();

    public HallLoginUI_Rank RankWind { get; } = new();

    public HallLoginUI_UserInfoWind UserInfo { get; } = new();

    public HallLoginUI_CDKey CDKeyWnd { get; } = new();

    public HallLoginUI_MatchGuide MatchGuide { get; } = new();

    /// <summary>
    /// Shows the next greeting. Each is shown once after a log-on, and calls this method when it closes or has nothing
    /// to show.
    /// </summary>
    public void CheckNext()
    {
        if (!TutorialManager.Instance.HasFinish)
            return;
        m_HuntTimeout.End();
        // The hunt goes first if its turn came before its data, and this has arrived now.
        var hasHuntArrived = Player.RoleQuorvik.curdatainfo is not null;
        if (m_MustAnnounceHunt && hasHuntArrived)
        {
            m_MustAnnounceHunt = false;
            AnnounceHunt();
            return;
        }
        var greeting = Windows.CheckopenuI;
        Windows.CheckopenuI++;
        // Methods named IsCanCheck show their greeting if it is due. If not, they call CheckNext again.
        switch (greeting)
        {
            case 0:
                m_SystemNotice.IsCanCheck();
                break;
            case 1:
                AnnounceHunt();
                break;
            case 2:
                HallLoginUI_Activity.IsCanCheck();
                break;
            case 3:
                RemindOfSignIn();
                break;
            default:
                MatchGuide.GetMathGuide();
                break;
        }
    }

    private void RemindOfSignIn()
    {
        var isOn = ServerSetting.Instance.ShowKeFu && ServerSetting.Instance.IsShowSystem(GameSystem.Sign);
        if (isOn && Player.RoleStatesMessage.GetCheckStates())
            SignInWind.IsCanCheck();
        else
            CheckNext();
    }

    /// <summary>
    /// Announces the boss hunt if one is on, which only the hall knows. On a slow connection its reply arrives after
    /// everything else that the lobby has requested, and some halls never send it. After a few seconds the other
    /// greetings therefore go first, and the hunt is announced when the reply has arrived and no other window or game
    /// is open.
    /// </summary>
    private void AnnounceHunt()
    {
        var hunt = Player.RoleQuorvik;
        if (hunt.curdatainfo is null)
            WaitForHuntData();
        else if (hunt.IsInHunterTime())
            OpenHuntAnnouncement();
        else
            CheckNext();
    }

    private void WaitForHuntData()
    {
        m_MustAnnounceHunt = true;
        // If the data doesn't arrive in time, CheckNext goes on with the other greetings.
        m_HuntTimeout.Begin(m_Life, late: CheckNext, Request.ShortPatience);
        News.Instance.Hear<HuntChange>(m_Life, _ =>
        {
            var isLobbyFree = !WndManager.Instance.HasTopWnd && !Windows.GameLogicMgr.Open.Any();
            // Now that the data is here, CheckNext ends the timeout and calls AnnounceHunt again.
            if (m_MustAnnounceHunt && isLobbyFree)
                CheckNext();
        });
    }

    /// <summary>
    /// Requests the hunt's data once more; the reply opens the announcement. If it doesn't arrive in time, the next
    /// greeting is shown.
    /// </summary>
    private void OpenHuntAnnouncement()
    {
        Player.RoleQuorvik.OnLoadHuntingData(isopenactive: true, isrefreshui: false);
        m_HuntTimeout.Begin(m_Life, late: CheckNext, Request.ShortPatience);
        News.Instance.Hear<HuntAnnounced>(m_HuntTimeout, _ => m_HuntTimeout.End());
    }

    /// <summary>Whether the player must bind his phone before he can go on. If so, a message box tells him.</summary>
    /// <param name="level">The lowest VIP level for which this is required.</param>
    public bool IsCheck(byte level) => MustBindPhone(GameSystem.BindPhoneTips, level);

    /// <summary>
    /// Calls <paramref name="open"/>, which opens a window about the player himself. Shows a message instead if the
    /// hall hasn't sent his personal data yet, or if his VIP level requires a phone number that he hasn't bound.
    /// </summary>
    public void IfKnown(Action open)
    {
        if (!CheckIsKnown())
            return;
        var mustBindPhone = IsCheck(FishConfig.Instance.m_VipConfig.MustBeBindPhoneVipLevel);
        if (!mustBindPhone)
            open();
    }

    /// <summary>Whether the hall has sent the player's personal data. If not, a tip asks him to wait.</summary>
    public static bool CheckIsKnown()
    {
        if (Player.EntityManager.GetRoleEntityInfo() is not null)
            return true;
        Windows.Tip("Profile_Loading", 1.5f);
        return false;
    }

    /// <summary>
    /// Whether the player must bind his phone before he can use the fish pool. If so, a message box tells him.
    /// </summary>
    /// <param name="level">The lowest VIP level for which this is required.</param>
    public bool IsCheckTamsel(byte level) => MustBindPhone(GameSystem.BindPhoneTipsTamsel, level);

    private static bool MustBindPhone(GameSystem rule, byte lowestVipLevel)
    {
        if (!ServerSetting.Instance.IsShowSystem(rule) || Player.RoleMe.GetVipLevel() < lowestVipLevel)
            return false;
        // Until the hall has sent the player's personal data, nothing is required of him.
        if (Player.EntityManager.GetRoleEntityInfo() is not { } entity)
            return false;
        var hasPhone = FishDataInfo.IsCanUsePhone(entity.Phone);
        if (hasPhone)
            return false;
        var text = StringTable.Instance.GetString("YouMustBindPhoneNumber");
        GlobalEffectMgr.Instance.ShowMessageBox(text, MssageType.VipMustBindPhone, roomId: 0, exData: 0);
        return true;
    }
}
