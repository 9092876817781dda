using Dorvane.Client.Resources;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Base class of nearly all windows. The owner keeps one object and opens and closes it many times. Each opening
/// creates a new instance of the layout that is named in the class's attribute.
/// </summary>
public abstract class BaseWnd
{
    private const float AnimationSeconds = 0.3f;

    /// <summary>Waits for the end of the opening animation, and then calls <see cref="InitFinish"/>.</summary>
    private Routine? m_WaitForOpening;

    private Action? m_Closing;

    /// <summary>Root node of the open window; null while it is closed.</summary>
    public Node? m_BaseWndObject { get; private set; }

    /// <summary>
    /// True if the window is closed automatically when the player moves to another screen. Full screens, bars and
    /// covers are closed by the code that opened them.
    /// </summary>
    public virtual bool BelongsToPlace => Layer is >= PanleLayer.PopWnd and < PanleLayer.SystemTips;

    /// <summary>Determines which windows are below this one.</summary>
    protected virtual PanleLayer Layer => PanleLayer.PopWnd;

    /// <summary>
    /// The kind of message that this window counts as. While it is visible, other messages may have to wait, see
    /// <see cref="Speakers"/>. None if nothing waits for it.
    /// </summary>
    protected virtual Speaker Speaker => Layer >= PanleLayer.PopWnd ? Speaker.Window : Speaker.None;

    /// <summary>True if the player can't fire his cannon by hand while the window is open.</summary>
    protected virtual bool IsPopUp => false;

    /// <summary>True while the window is visible, including its closing animation.</summary>
    public bool IsShow() => m_BaseWndObject is { Visible: true };

    public void OpenUI(OpenUIStyle openstyle)
    {
        // If the window is still closing, finish that now, so that it can't affect the new instance.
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
            TweenControl.TweenScaleEffect(
                window, AnimationSeconds, from_rate: 0.5f, to_rate: 1, isfrom: true, delaytime: 0
            );

        Lookup.Bind(this, window);
        var closeButton = window.Find("CloseBtn")?.Get<PushButton>();
        closeButton?.Clicked += OnClose;
        if (this is ISubGame game)
            GlobalHallUIMgr.Instance.GameLogicMgr.Opened(game);
        InitAndBindEvent();
        m_WaitForOpening = window.Stage!.Schedule.After(AnimationSeconds, window, InitFinish);
    }

    /// <summary>
    /// Closes the window, then calls <paramref name="closeAction"/>. Does nothing if the window is already closing.
    /// </summary>
    public void CloseUI(Action? closeAction, CloseUIStyle closestyle)
    {
        m_WaitForOpening?.Stop();
        if (m_Closing is not null)
            return;
        m_Closing = Finish;
        if (closestyle == CloseUIStyle.None || m_BaseWndObject is not { } window)
        {
            Finish();
            return;
        }
        Deafen(window);
        TweenControl.TweenScaleEffect(
            window, AnimationSeconds, from_rate: 1, to_rate: 0.3f, isfrom: true, delaytime: 0
        );
        window.Stage!.Schedule.After(AnimationSeconds, window, Finish);

        void Finish()
        {
            m_Closing = null;
            ShutDown();
            closeAction?.Invoke();
        }
    }

    /// <summary>Closes the window at once, without an animation.</summary>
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

    /// <summary>Shows a text of the string table for some seconds.</summary>
    protected static void Tip(string key, float seconds, params ReadOnlySpan<object?> args) =>
        GlobalHallUIMgr.Instance.Tip(key, seconds, args);

    /// <summary>
    /// Gives a text field the keyboard focus, so that the player can type as soon as the window is open.
    /// </summary>
    protected static void Focus(TextField field) => field.Node.Stage!.Touches.Focus = field;

    /// <summary>
    /// Calls <paramref name="show"/> now, and again after each event of type T until the window closes.
    /// </summary>
    protected void Follow<T>(Action show)
        where T : class
    {
        Hear<T>(_ => show());
        show();
    }

    /// <summary>Calls <paramref name="listener"/> for each event of type T until the window closes.</summary>
    protected void Hear<T>(Action<T> listener)
        where T : class => News.Instance.Hear(m_BaseWndObject!, listener);

    /// <summary>Called when the player presses the window's close button.</summary>
    protected virtual void OnClose() => CloseUI(null, CloseUIStyle.ScaleFade);

    /// <summary>
    /// Loads the layout that is copied for each opening. The window doesn't open if this returns null.
    /// </summary>
    protected virtual Node? Init() => ResManager.Instance.LoadLayout(GetType());

    /// <summary>
    /// Called at each opening, after the fields with an [At] attribute have been set. Override it to bind the buttons
    /// and to follow the state.
    /// </summary>
    protected virtual void InitAndBindEvent() { }

    /// <summary>
    /// Called <see cref="AnimationSeconds"/> after each opening, when the opening animation has ended, unless the
    /// window has closed by then.
    /// </summary>
    protected virtual void InitFinish() { }

    /// <summary>
    /// Disables the buttons and text fields of a closing window. Otherwise a player who presses twice could pay twice.
    /// </summary>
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
