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

/// <summary>What greets a player after his log-on, and what he must have done before some windows open.</summary>
public sealed partial class HallLogicUI
{
    private readonly HallLoginUI_SystemNotice m_SystemNotice = new();
    private readonly Request m_HuntTime = new();

    /// <summary>The hall has not said yet whether there is a hunt, and it was to be announced by now.</summary>
    private bool m_IsHuntLate;

    public HallLoinUI_SignIn SignInWind { get; } = new();

    public HallLoginUI_Rank RankWind { get; } = new();

    public HallLoginUI_UserInfoWind UserInfo { get; } = new();

    public HallLoginUI_CDKey CDKeyWnd { get; } = new();

    public HallLoginUI_MatchGuide MatchGuide { get; } = new();

    /// <summary>One greeting after the other, once for each log-on. Each calls this when it closes or has nothing to say.</summary>
    public void CheckNext()
    {
        if (!TutorialManager.Instance.HasFinish)
            return;
        m_HuntTime.End();
        if (m_IsHuntLate && Player.RoleQuorvik.curdatainfo is not null)
        {
            m_IsHuntLate = false;
            AnnounceHunt();
            return;
        }
        switch (Windows.CheckopenuI++)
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
            case 3 when ServerSetting.Instance.ShowKeFu && ServerSetting.Instance.IsShowSystem(GameSystem.Sign) && Player.RoleStatesMessage.GetCheckStates():
                SignInWind.IsCanCheck();
                break;
            case 3:
                CheckNext();
                break;
            default:
                MatchGuide.GetMathGuide();
                break;
        }
    }

    /// <summary>
    /// Only the hall knows whether there is a hunt. On a slow line its word comes behind all that the lobby has asked for, and some halls never say it: then other
    /// greetings go first, and the hunt has its turn as soon as it is known.
    /// </summary>
    private void AnnounceHunt()
    {
        var hunt = Player.RoleQuorvik;
        if (hunt.curdatainfo is null)
        {
            m_IsHuntLate = true;
            m_HuntTime.Begin(m_Life, CheckNext, Request.ShortPatience);
            News.Instance.Hear<HuntChange>(m_Life, _ =>
            {
                if (m_IsHuntLate && !WndManager.Instance.HasTopWnd && !Windows.GameLogicMgr.Open.Any())
                    CheckNext();
            });
        }
        else if (hunt.IsInHunterTime())
        {
            hunt.OnLoadHuntingData(true, false);
            m_HuntTime.Begin(m_Life, CheckNext, Request.ShortPatience);
            News.Instance.Hear<HuntAnnounced>(m_HuntTime, _ => m_HuntTime.End());
        }
        else
        {
            CheckNext();
        }
    }

    /// <summary>True, and the player is told, where he must bind his phone first.</summary>
    public bool IsCheck(byte level) => MustBindPhone(GameSystem.BindPhoneTips, level);

    /// <summary>Opens what concerns the player himself, once the hall has said who he is and he has bound his phone, if his rank asks for it.</summary>
    public void IfKnown(Action open)
    {
        if (IsKnown() && !IsCheck(FishConfig.Instance.m_VipConfig.MustBeBindPhoneVipLevel))
            open();
    }

    /// <summary>False, and the player is asked for patience, until the hall has said who he is.</summary>
    public static bool IsKnown()
    {
        if (Player.EntityManager.GetRoleEntityInfo() is not null)
            return true;
        Windows.Tip("Profile_Loading", 1.5f);
        return false;
    }

    /// <summary>True, and he is told, where the fish pool asks for his phone.</summary>
    public bool IsCheckTamsel(byte level) => MustBindPhone(GameSystem.BindPhoneTipsTamsel, level);

    private static bool MustBindPhone(GameSystem rule, byte level)
    {
        if (!ServerSetting.Instance.IsShowSystem(rule) || Player.RoleMe.GetVipLevel() < level)
            return false;
        if (Player.EntityManager.GetRoleEntityInfo() is not { } entity || FishDataInfo.IsCanUsePhone(entity.Phone))
            return false;
        GlobalEffectMgr.Instance.ShowMessageBox(StringTable.Instance.GetString("YouMustBindPhoneNumber"), MssageType.VipMustBindPhone, 0, 0);
        return true;
    }
}
