using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Window that tells a player at a fish table about the contests, once; both of its buttons take him to the lobby.
/// Nothing opens it at present.
/// </summary>
[Layout("SceneRes/UI/", "Scen_MatchGuide_Wnd")]
public sealed class SceneMatchGuide : BaseWnd
{
    private const byte WasShown = 1;

    [At("0")] private readonly PushButton m_Close = null!;
    [At("1")] private readonly PushButton m_Go = null!;

    protected override bool IsPopUp => true;

    private static string File => RuntimeInfo.Instance.GetSceneMathcGideFileName();

    public void ShowSceneMatchGuide()
    {
        if (IsShow() || GuideMark.Read(File) == WasShown)
            return;
        GuideMark.Write(File, WasShown);
        OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += LevelScene;
        m_Go.Clicked += LevelScene;
    }

    private void LevelScene()
    {
        GlobalHallUIMgr.Instance.LeaveRoom();
        ShutDown();
    }
}
