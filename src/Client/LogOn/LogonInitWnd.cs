using Dorvane.Client.App;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>The first screen after the start.</summary>
[Layout("LogonRes/UI/", "LogonInit")]
public sealed class LogonInitWnd : BaseWnd
{
    [At("Start")] private readonly PushButton m_Start = null!;
    [At("Version")] private readonly Label m_Version = null!;

    protected override PanleLayer Layer => PanleLayer.Normal;

    protected override void InitAndBindEvent()
    {
        m_Version.Text = SceneObjMgr.Instance.m_VerText;
        m_Start.Clicked += () =>
        {
            PlayBtnMusic();
            LogicManager.Instance.Forward(null);
        };
    }
}
