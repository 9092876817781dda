using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>The animations for a sale, a theft and a cleaning.</summary>
public sealed partial class TamselMainUI
{
    private const float CleanSeconds = 4;
    private const int NetFrames = 3;

    [At("Center/FishTexture")] private readonly Vista m_Vista = null!;
    [At("Center/Glow")] private readonly Node m_Glow = null!;
    [At("Center/FishShadow")] private readonly Node m_FishShadow = null!;
    [At("Center/CleanCollider")] private readonly Node m_Wave = null!;
    [At("Center/rubbish")] private readonly Node m_Rubbish = null!;
    [At("Center/Piece")] private readonly Node m_Piece = null!;
    [At("Center/StealingAnim")] private readonly Sprite m_StealingAnim = null!;
    [At("Gain")] private readonly Node m_Gain = null!;

    private Routine? m_Stealing;

    /// <summary>Whether a cleaning is being shown. Until it ends, the weight stays as it is.</summary>
    private bool m_IsCleanEffect;

    private void FollowFish()
    {
        var fish = m_FishMove.GetFishScreenPos();
        m_Glow.Place = new(fish, 0);
        m_FishShadow.Place = new(fish - new Vector2(0, 180), 0);
        m_FishShadow.Scale = new(m_FishMove.ShadowScale);
    }

    private void DoAction(ESafeBoxActionType action, uint gold)
    {
        switch (action)
        {
            case ESafeBoxActionType.SafeBox_Sell:
                m_TamselSell.ShutDown();
                ShowGetGold(gold);
                break;
            case ESafeBoxActionType.SafeBox_Steal:
                m_StealBtn.Pause(ButtonVerbs.Moment);
                m_Stealing?.Stop();
                m_FishMove.SetStruggling(false);
                m_Stealing = RunningClient.Current.Stage.Schedule.Run(m_BaseWndObject!, DoStealingAnim());
                break;
            case ESafeBoxActionType.SafeBox_Clean:
                StartCleaning();
                break;
        }
    }

    /// <summary>Shows the gold from a sale: its amount rises from the player's gold.</summary>
    private void ShowGetGold(uint gold)
    {
        var label = m_Gain.CopyUnder(m_Gain.Parent!);
        label.Shown = true;
        label.Need<Label>().Text = $"+{Utility.NumberToStr(gold)}";
        var end = label.Place + new Vector3(0, 40, 0);
        TweenControl.TweenPositionEffect(label, 1, label.Place, end, isfrom: true, delaytime: 0);
        TweenControl.TweenAlphaEffect(label, 0.3f, 1, 0, isfrom: true, delaytime: 0.7f);
        RunningClient.Current.Stage.Schedule.After(1, label, label.Drop);
    }

    /// <summary>Shows a theft: a net comes down on the fish, which struggles.</summary>
    private IEnumerable<Wait> DoStealingAnim()
    {
        var net = m_StealingAnim.Node;
        // The net comes to rest a little above the fish, and to its right.
        var besideFish = m_FishMove.GetFishScreenPos() + new Vector2(72);
        var to = new Vector3(besideFish, 0);
        m_StealingAnim.Name = "Pool/CatchAnim0";
        net.Shown = true;
        RunningClient.Current.Stage.Motions.Place(net, to + new Vector3(720, 720, 0), to, 0.3f, new(Ease.Smooth));
        TweenControl.TweenAlphaEffect(net, 0.2f, 0, 1, isfrom: true, delaytime: 0);
        yield return Wait.Seconds(0.3f);

        m_FishMove.SetStruggling(true);
        // The first picture is already shown. The net goes through the others, and then through all of them once more.
        for (var step = 1; step < 2 * NetFrames; step++)
        {
            var frame = step % NetFrames;
            m_StealingAnim.Name = $"Pool/CatchAnim{frame}";
            yield return Wait.Seconds(0.1f);
        }
        m_FishMove.SetStruggling(false);
        TweenControl.TweenAlphaEffect(net, 0.3f, 1, 0, isfrom: true, delaytime: 0);
        yield return Wait.Seconds(0.3f);

        net.Shown = false;
        Tip("Tamsel_stealingSuccess", 2, Pool.GetWeightStr(isMine: false, Pool.StealingNum));
    }

    private void StartCleaning()
    {
        m_IsCleanEffect = true;
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_ClearFish);
        RunningClient.Current.Stage.Schedule.After(CleanSeconds, m_BaseWndObject!, () => m_IsCleanEffect = false);
        m_FishMoveCollier.StartMove();
    }

    private void EndClean()
    {
        Tip("Tamsel_CleanDown", 2, Pool.GetWeightStr(isMine: false, Pool.CleanGoldNum));
        Pool.CleanGoldNum = 1;
    }
}
