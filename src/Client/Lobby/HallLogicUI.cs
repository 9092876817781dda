using Dorvane.Client.Lobby.Activities;
using Dorvane.Client.Lobby.Contests;
using Dorvane.Client.Lobby.Goals;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Lobby;

/// <summary>The lobby's screen: a panel in the middle, and the buttons and the money around it.</summary>
public sealed partial class HallLogicUI : ILogicUI
{
    private readonly Lifetime m_Life = new();
    private readonly Dictionary<Hall_State, HallLoginUI_BaseWind> m_Panels;
    private readonly HallLoginUI_Btns2 m_BtnWind2 = new();
    private readonly ArrowKeys m_ArrowKeys = new();

    public HallLogicUI() =>
        m_Panels = new()
        {
            [Hall_State.Hall_Information] = new HallLoginUI_Infomation(),
            [Hall_State.Hall_Mian] = MainWind,
            [Hall_State.Hall_SelectRoom] = new HallLoginUI_Room(),
            [Hall_State.Hall_MiniGames] = new MiniGamesWnd(),
            [Hall_State.Hall_Activity] = new HallLoginUI_Activity(),
            [Hall_State.Hall_Contest] = new HallLoginUI_Contest(),
        };

    public HallLogicUI_Main MainWind { get; } = new();

    public Hall_State GetWindStatue { get; private set; } = Hall_State.Hall_Mian;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public bool Init(ILogic logic, object? obj)
    {
        RunningClient.Current.Stage.Schedule.Run(m_Life, BuildLobby(obj));
        return true;
    }

    public void Update(float delta)
    {
        var panel = m_Panels.GetValueOrDefault(GetWindStatue);
        if (panel?.m_BaseWndObject is { } window)
            m_ArrowKeys.Update(window);
    }

    public void Shutdown()
    {
        m_Life.End();
        m_HuntTimeout.End();
        UserInfo.ShutDown();
        RankWind.ShutDown();
        Windows.CloseHead();
        Windows.ShutDownChangeNickname();
        HallRunTimeInfo.Instance.Init_UI(null);
        Windows.GameLogicMgr.ShutDown();
        m_BtnWind2.ShutDown();
        CDKeyWnd.ShutDown();
        foreach (var panel in m_Panels.Values)
            panel.ShutDown();
        m_SystemNotice.ShutDown();
        SignInWind.ShutDown();
        MatchGuide.ShutDown();
    }

    /// <summary>Shows another panel in the middle of the lobby.</summary>
    public void ChangeHallWind(Hall_State target)
    {
        if (target != Hall_State.Hall_None && !m_Panels.ContainsKey(target))
        {
            Windows.TellLater();
            return;
        }
        if (target == Hall_State.Hall_Activity)
        {
            // The activities open over the current panel, and are rebuilt each time.
            m_Panels[target].ShutDown();
        }
        else
        {
            // Also closes the target if it is the current panel, so that it is rebuilt.
            var isTargetCurrent = target == GetWindStatue;
            foreach (var (state, panel) in m_Panels)
                if (state != target || isTargetCurrent)
                    panel.ShutDown();
        }
        GetWindStatue = target;
        ChangeWind();
    }

    /// <summary>
    /// Hides the lobby while a sub-game is open. The guide to the contests waits until the player is back in the main
    /// panel.
    /// </summary>
    public void JoinInMiniGame()
    {
        // Stops the timer of the boss hunt's announcement, which would open the next greeting over the game.
        m_HuntTimeout.End();
        MatchGuide.ShutDown();
        ChangeHallWind(Hall_State.Hall_None);
        m_BtnWind2.SetBtnUIStatue(WindBtnStatue.HallBtn_None);
    }

    public void MiniGameEnd()
    {
        Player.RoleQuorvik.OnLoadHuntingData(isopenactive: false, isrefreshui: false);
        ChangeHallWind(Hall_State.Hall_MiniGames);
        m_BtnWind2.SetBtnUIStatue(WindBtnStatue.HallBtn_SelectScene);
    }

    private void ChangeWind()
    {
        if (m_Panels.TryGetValue(GetWindStatue, out var panel) && !panel.IsShow())
        {
            panel.OpenUI(OpenUIStyle.None);
            if (GetWindStatue == Hall_State.Hall_Mian)
                m_BtnWind2.SetBtnUIStatue(WindBtnStatue.HallBtn_Mian);
            else if (GetWindStatue != Hall_State.Hall_Activity)
                m_BtnWind2.SetBtnUIStatue(WindBtnStatue.HallBtn_SelectScene);
        }
        Windows.ShowHead(HeadStatue.Head_Normal);
    }
}
