using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

public sealed partial class SceneLogic
{
    private const float FailureSeconds = 3;

    /// <summary>Counts a start-up step as ended. After the last one, the room is ready.</summary>
    public void SubStartCount()
    {
        m_InitStartCount--;
        if (m_InitStartCount != 0)
            return;

        GlobalEffectMgr.Instance.CloseLoadingMessage();
        LogicManager.Instance.InitCompletion();
        TutorialManager.Instance.curScene = ETutorialScene.Game;
    }

    /// <summary>
    /// Opens the room in small steps, spread over many frames so that none takes long. If the room can't be opened, the
    /// player returns to the lobby instead of staying at the loading screen.
    /// </summary>
    private IEnumerable<Wait> MainInitProcedure(JoinRoomData jrd)
    {
        var isReady = false;
        try
        {
            // The fish and the background take longest, so other threads prepare them in the meantime.
            RunningClient.Current.Stage.Schedule.Run(m_Life, FishResManager.Instance.PrepareFish());
            _ = SceneObjMgr.Instance.PrepareBackgroundImage(jrd.BackgroundImage);
            yield return Wait.For(InitManagers());
            yield return Wait.For(RehearseFish());

            yield return Wait.EndOfFrame;
            LogicUI.InitByScene();
            ResetScene(jrd, bFirst: true);
            ScenePriceGame.SetRoomID(jrd);
            yield return Wait.EndOfFrame;
            var paths = PathManager.Instance;
            yield return Wait.Until(() => paths.IsInitOK || paths.HasFailed);
            if (paths.HasFailed || PlayerMgr.MySelf is null)
                yield break;

            GlobalLoading.Instance.Hide();
            SceneSounds.PlayRoomTune();
            GlobalHallUIMgr.Instance.AdjustNoticePos();
            LogicUI.UpdateUnLockDataInfo();
            LogicUI.UpdateLotteryInfo();
            isReady = true;
            SubStartCount();
        }
        finally
        {
            if (!isReady && !m_Life.Gone)
                GiveUp();
        }
    }

    private IEnumerable<Wait> InitManagers()
    {
        Action[] managers =
        [
            BulletMgr.Init,
            PlayerMgr.Init,
            SkillMgr.Init,
            EffectMgr.Init,
            ChestMgr.Init,
            BtnsMgr.Init,
            () => ScenePriceGame.OpenUI(OpenUIStyle.None),
            NewGide.InitObj,
            GiftEff.Init,
        ];
        foreach (var init in managers)
        {
            yield return Wait.EndOfFrame;
            init();
        }
    }

    /// <summary>Draws all kinds of fish once, two in each frame.</summary>
    private IEnumerable<Wait> RehearseFish()
    {
        for (byte kind = 0; kind < FishResManager.Instance.FishObjCount; kind++)
        {
            if (kind % 2 == 0)
                yield return Wait.EndOfFrame;
            m_FishView!.Rehearse(kind);
        }
    }

    private void GiveUp()
    {
        GlobalLoading.Instance.Hide();
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        GlobalHallUIMgr.Instance.Tip("res_load_err", FailureSeconds);
        BackToHall(null);
    }
}
