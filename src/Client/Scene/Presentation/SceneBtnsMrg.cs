using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The fish room's side buttons. They are hidden beyond the screen's edge; only the base button slides them in and out.
/// </summary>
[Layout("SceneRes/UI/", "SceneBtnWind")]
public sealed class SceneBtnsMrg
{
    private const float SlideSeconds = 0.25f;
    private const float Margin = 8;

    [At("Panel")] private readonly Node m_BaseBGTransF = null!;
    [At("Panel/{0}", 5)] private readonly PushButton[] m_LiftBtnsList = null!;
    [At("Base")] private readonly PushButton m_BaseLiftBtn = null!;
    [At("Base/Mark")] private readonly Node m_Mark = null!;
    private Node? m_BaseTranf;
    private Vector3 m_Folded;
    private bool m_IsUnfolded;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Init()
    {
        Shutdown();
        m_BaseTranf = SceneRuntime.AddPanel(GetType());
        if (m_BaseTranf is null)
            return;
        Lookup.Bind(this, m_BaseTranf);
        m_Folded = m_BaseBGTransF.Place;
        m_BaseLiftBtn.Clicked += OnLiftBaseBtnChecked;
        // In the order of the buttons.
        Action[] actions =
        [
            OnBack,
            static () => Windows.ShowFishShow(false),
            static () => Windows.ShowFishSeedWnd(),
            static () => Windows.ShowSettingWind(),
            static () => SceneRuntime.LogicUI?.ShowChangeLauncherWnd(),
        ];
        for (var i = 0; i < actions.Length; i++)
        {
            var action = actions[i];
            m_LiftBtnsList[i].Clicked += () =>
            {
                action();
                BaseBtnHide();
            };
        }
    }

    /// <summary>
    /// Removes the highlight of the base button, once the player has pressed a side button or tapped the sea.
    /// </summary>
    public void BaseBtnHide()
    {
        if (m_BaseTranf is not null)
            m_Mark.Shown = false;
    }

    public void Shutdown()
    {
        m_BaseTranf?.Drop();
        m_BaseTranf = null;
        m_IsUnfolded = false;
    }

    private static void OnBack()
    {
        GlobalAudioMgr.Instance.StopLoopAudio();
        SceneRuntime.SceneLogic?.AskToLeave(ConstValue.IsRetrunFromGame);
    }

    private void OnLiftBaseBtnChecked()
    {
        m_IsUnfolded = !m_IsUnfolded;
        m_Mark.Shown = m_IsUnfolded;

        var panel = m_BaseBGTransF;
        var position = m_Folded;
        if (m_IsUnfolded)
            position.X -= panel.Need<Widget>().Size.X + Margin;
        panel.Stage!.Motions.Place(panel, null, position, SlideSeconds, new(Ease.Out));
    }
}
