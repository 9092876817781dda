using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.LogOn;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Lobby;

/// <summary>Builds the lobby step by step. This stops if the player leaves before it is done.</summary>
public sealed partial class HallLogicUI
{
    private static PlayerRole Player => PlayerRole.Instance;

    private IEnumerable<Wait> BuildLobby(object? obj)
    {
        var pictures = Task.WhenAll(
            ResManager.Instance.Prepare(typeof(HallLogicUI_Main)),
            SceneObjMgr.Instance.PrepareBackGround(LogicType.LOGIC_HALL, null)
        );
        m_SystemNotice.Init(m_Life);
        yield return Wait.For(WebList.LoadAll(Windows.SiteLists));

        RequestRecords();
        HallRunTimeInfo.Instance.Init_UI(this);
        yield return Wait.EndOfFrame;

        if (Player.RoleInfo.HasGuestName)
            AskForName();
        foreach (var panel in m_Panels.Values.Prepend(m_BtnWind2))
        {
            panel.Load();
            yield return Wait.EndOfFrame;
        }

        if (!pictures.IsCompleted)
            yield return Wait.For(pictures);
        ShowLobby();

        yield return Wait.Until(static () => !Windows.IsNaming());
        ShareCounters.Read(Player.RoleMe.GetUserID());
        Windows.payPositionId = GlobalHallUIMgr.LobbyPosition;
        // A player who returns from a fish room can choose the next one at once.
        if (obj is ConstValue.IsRetrunFromGame)
            ChangeHallWind(Hall_State.Hall_SelectRoom);
        CheckNext();
        TutorialManager.Instance.curScene = ETutorialScene.Hall;
    }

    /// <summary>
    /// Requests the bag and other records early: many places check what the player can pay with his items, and none of
    /// them waits for the bag.
    /// </summary>
    private static void RequestRecords()
    {
        Player.ItemManager.GetAllItemMap();
        Player.EntityManager.GetRoleEntityInfo();
        Player.RoleChallenge.GetAll();
        Player.RolePromoter.GetLoadAgentRelation();
    }

    /// <summary>Replaces the loading screen by the lobby, which is complete now.</summary>
    private void ShowLobby()
    {
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_HALL, null);
        ChangeWind();
        HallRunTimeInfo.Instance.IsReady = true;
        LogicManager.Instance.InitCompletion();
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        Windows.AdjustNoticePos();
    }

    private static void AskForName()
    {
        if (Windows.logonType == LogonRequests.ByChatApp)
            HeaderManager.Instance.UploadHeader(RuntimeInfo.Instance.GetLocalPath("headTexture.png"));
        Windows.ShowChangeNickName();
        TutorialManager.Instance.Begin();
    }
}
