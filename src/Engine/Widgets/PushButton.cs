using System.Numerics;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// A button that shrinks while it is pressed. The sprite on the same node changes to the pictures with "-over", "-down"
/// or "-off" added to its name, if they exist.
/// </summary>
public class PushButton : TouchArea
{
    private const float Squeeze = 0.95f;
    private const float SqueezeSeconds = 0.05f;
    private const float ReturnSeconds = 0.16f;
    private const float UnseenSeconds = 0.2f;

    private bool m_IsOver;
    private bool m_IsDown;
    private Func<bool>? m_IsBusy;
    private bool m_LooksBusy;

    /// <summary>Runs while clicks are ignored after <see cref="Pause"/>.</summary>
    private Routine? m_Pause;

    /// <summary>The end of the picture's name for the shown state, such as "-over"; empty for the normal one.</summary>
    private string m_State = "";

    /// <summary>See <see cref="Look"/>. In the normal state, the sprite's own name counts instead.</summary>
    private string m_Look = "";

    /// <summary>Scale of the button while it isn't pressed.</summary>
    private Vector3 m_RestScale = Vector3.One;

    /// <summary>If false, the button is grey and ignores clicks, but still keeps them from what is behind it.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>For how many seconds after a click further clicks are ignored.</summary>
    public float CoolDownSeconds { get; set; }

    /// <summary>Name of the sound that a click plays; empty for none.</summary>
    public string Sound { get; set; } = "";

    /// <summary>Name of the sprite's picture in the button's normal state.</summary>
    public string Look
    {
        get => m_State.Length == 0 ? Node.Get<Sprite>()?.Name ?? "" : m_Look;
        set
        {
            m_Look = value;
            if (Node.Get<Sprite>() is { } sprite)
                sprite.Name = NameFor(m_State);
        }
    }

    private bool IsOff => !IsEnabled || m_LooksBusy;

    public override void Click()
    {
        if (!IsOn || !IsEnabled)
            return;
        var isPausing = m_Pause is { IsOver: false };
        if (m_IsBusy?.Invoke() == true || isPausing)
            return;
        if (CoolDownSeconds > 0)
            Pause(CoolDownSeconds);
        if (Sound.Length > 0)
            Node.Stage!.Cue(Sound);
        base.Click();
    }

    /// <summary>
    /// Ignores clicks while <paramref name="isBusy"/> returns true. The button turns grey only if that takes longer
    /// than <see cref="UnseenSeconds"/>.
    /// </summary>
    public void WaitWhile(Func<bool> isBusy)
    {
        m_IsBusy = isBusy;
        Node.Stage?.Schedule.Run(Node, ShowBusy());
    }

    /// <summary>
    /// Ignores clicks for a number of seconds from now on. The button looks the same in the meantime.
    /// </summary>
    public void Pause(float seconds)
    {
        m_Pause?.Stop();
        m_Pause = Node.Stage?.Schedule.After(seconds, Node, static () => { });
    }

    /// <summary>
    /// Uses the button's full size even while it is shrunk, so that a finger on its edge is still on it.
    /// </summary>
    internal override bool Covers(Vector2 point)
    {
        var middle = WindowTree.Space(Node).Translation;
        return base.Covers(m_IsDown ? middle + (point - middle) * Squeeze : point);
    }

    protected internal override void Press(bool down)
    {
        m_IsDown = down;
        ShowState();
        if (!IsOff && Node.Stage is { } stage)
            ShrinkOrGrow(stage.Motions, down);
        base.Press(down);
    }

    protected internal override void Hover(bool over)
    {
        m_IsOver = over;
        ShowState();
        base.Hover(over);
    }

    protected override void Copied()
    {
        base.Copied();
        m_IsOver = false;
        m_IsDown = false;
        m_IsBusy = null;
        m_LooksBusy = false;
        m_Pause = null;
    }

    private void ShrinkOrGrow(Motions motions, bool down)
    {
        // While the button still shrinks or grows, its scale isn't the usual one.
        if (down && !motions.IsRunning(Node, MotionKind.Scale))
            m_RestScale = Node.Scale;
        if (down)
            motions.Scale(Node, null, m_RestScale * Squeeze, SqueezeSeconds, new(Ease.Out));
        else
            motions.Scale(Node, null, m_RestScale, ReturnSeconds, new(Ease.Spring));
    }

    private IEnumerable<Wait> ShowBusy()
    {
        yield return Wait.Seconds(UnseenSeconds);
        m_LooksBusy = m_IsBusy!();
        ShowState();
        yield return Wait.Until(() => !m_IsBusy());
        m_LooksBusy = false;
        ShowState();
    }

    /// <summary>Returns the end of the picture's name for the button's present state.</summary>
    private string CurrentState()
    {
        if (IsOff)
            return "-off";
        if (m_IsDown)
            return "-down";
        return m_IsOver ? "-over" : "";
    }

    private void ShowState()
    {
        var state = CurrentState();
        if (state == m_State)
            return;
        if (Node.Get<Sprite>() is { } sprite)
        {
            // Code may have given the sprite another picture.
            m_Look = Look;
            sprite.Name = NameFor(state);
        }
        if (state == "-off" || m_State == "-off")
            Node.SetGrey(state == "-off");
        m_State = state;
    }

    private string NameFor(string state)
    {
        var hasPicture = state.Length > 0 && Node.Stage?.Gallery.Has(m_Look + state) == true;
        return hasPicture ? m_Look + state : m_Look;
    }
}
