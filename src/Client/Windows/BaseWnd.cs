using Dorvane.Client.Resources;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// The base of nearly every window. Its owner keeps it and opens and closes it many times; each opening makes a new instance of the layout named on the class.
/// </summary>
public abstract class BaseWnd
{
    private const float AnimationSeconds = 0.3f;

    private Routine? m_Finish;
    private Action? m_Closing;

    /// <summary>The open instance.</summary>
    public Node? m_BaseWndObject { get; private set; }

    /// <summary>It closes when the player goes elsewhere. Screens, bars and covers are closed by those who show them.</summary>
    public virtual bool BelongsToPlace => Layer is >= PanleLayer.PopWnd and < PanleLayer.SystemTips;

    /// <summary>Over which windows this one lies.</summary>
    protected virtual PanleLayer Layer => PanleLayer.PopWnd;

    /// <summary>As whom others wait for it.</summary>
    protected virtual Speaker Speaker => Layer >= PanleLayer.PopWnd ? Speaker.Window : Speaker.None;

    /// <summary>A pop-up holds the cannon's fire while it is open.</summary>
    protected virtual bool IsPopUp => false;

    /// <summary>True until a closing window is gone from the screen.</summary>
    public bool IsShow() => m_BaseWndObject is { Visible: true };

    public void OpenUI(OpenUIStyle openstyle)
    {
        // Still on its way out: that ends now, and the new instance has nothing to do with it.
        m_Closing?.Invoke();
        if (m_BaseWndObject is not null)
            ShutDown();
        if (Init() is not { } template)
            return;

        var window = template.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        m_BaseWndObject = window;
        WndManager.Instance.Opened(this);
        Utility.SetPanelLayer(window, Layer);
        if (Speaker != Speaker.None)
            Speakers.Instance.Join(Speaker, window);
        if (IsPopUp)
            WndManager.Instance.Push(window);
        if (openstyle == OpenUIStyle.ScaleFade)
            TweenControl.TweenScaleEffect(window, AnimationSeconds, 0.5f, 1, true, 0);
        Lookup.Bind(this, window);
        if (window.Find("CloseBtn")?.Get<PushButton>() is { } close)
            close.Clicked += OnClose;
        if (this is ISubGame game)
            GlobalHallUIMgr.Instance.GameLogicMgr.Opened(game);
        InitAndBindEvent();
        m_Finish = window.Stage!.Schedule.After(AnimationSeconds, window, InitFinish);
    }

    /// <summary>The action runs when the window is gone.</summary>
    public void CloseUI(Action? closeAction, CloseUIStyle closestyle)
    {
        m_Finish?.Stop();
        if (m_Closing is not null)
            return;
        m_Closing = () =>
        {
            m_Closing = null;
            ShutDown();
            closeAction?.Invoke();
        };
        if (closestyle == CloseUIStyle.None || m_BaseWndObject is not { } window)
        {
            m_Closing();
            return;
        }
        Deafen(window);
        TweenControl.TweenScaleEffect(window, AnimationSeconds, 1, 0.3f, true, 0);
        window.Stage!.Schedule.After(AnimationSeconds, window, m_Closing);
    }

    /// <summary>Destroys the instance.</summary>
    public virtual void ShutDown()
    {
        m_Closing = null;
        if (m_BaseWndObject is not { } window)
            return;
        m_BaseWndObject = null;
        WndManager.Instance.Pop(window);
        WndManager.Instance.Closed(this);
        window.Drop();
        if (this is ISubGame game)
            GlobalHallUIMgr.Instance.GameLogicMgr.Closed(game);
    }

    /// <summary>A text of the string table for some seconds.</summary>
    protected static void Tip(string key, float seconds, params ReadOnlySpan<object?> args) => GlobalHallUIMgr.Instance.Tip(key, seconds, args);

    /// <summary>The keys go to this field: who opens a window to write wants to type at once.</summary>
    protected static void Focus(TextField field) => field.Node.Stage!.Touches.Focus = field;

    /// <summary>Shows something now, and again whenever a T happens, as long as the window is open.</summary>
    protected void Follow<T>(Action show) where T : class
    {
        Hear<T>(_ => show());
        show();
    }

    /// <summary>Takes note of each T that happens while the window is open.</summary>
    protected void Hear<T>(Action<T> listener) where T : class => News.Instance.Hear(m_BaseWndObject!, listener);

    /// <summary>The player presses the window's close button.</summary>
    protected virtual void OnClose() => CloseUI(null, CloseUIStyle.ScaleFade);

    /// <summary>The template of all instances.</summary>
    protected virtual Node? Init() => ResManager.Instance.LoadLayout(GetType());

    /// <summary>The declared look-ups are bound: say here what the buttons do, and which state the window follows.</summary>
    protected virtual void InitAndBindEvent()
    {
    }

    /// <summary>0.3 s after every opening, when the animation has ended.</summary>
    protected virtual void InitFinish()
    {
    }

    /// <summary>On its way out a window takes no wishes any more: whoever presses twice would pay twice.</summary>
    private static void Deafen(Node window)
    {
        foreach (var area in window.All<TouchArea>())
        {
            if (area is PushButton or IKeyTarget)
                area.IsOn = false;
            if (area == window.Stage!.Touches.Focus)
                window.Stage.Touches.Focus = null;
        }
    }
}
