using System.Numerics;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Clicks, and shows that it does. The sprite beside it changes to the "-over", "-down" and "-off" pictures of its name, where there are any.
/// </summary>
public class PushButton : TouchArea
{
    private const float Squeeze = 0.95f, SqueezeSeconds = 0.05f, ReturnSeconds = 0.16f, UnseenSeconds = 0.2f;

    private bool m_IsOver;
    private bool m_IsDown;
    private Func<bool>? m_IsBusy;
    private bool m_LooksBusy;
    private Routine? m_Pause;
    private string m_State = "";
    private string m_Look = "";
    private Vector3 m_Rest = Vector3.One;

    /// <summary>Off, it is grey and takes touches without doing anything.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>For so many seconds after a click, others count for nothing.</summary>
    public float CoolDownSeconds { get; set; }

    /// <summary>The sound of a click, by name; empty for none.</summary>
    public string Sound { get; set; } = "";

    /// <summary>The sprite's name while nobody touches the button.</summary>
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
        if (!IsOn || !IsEnabled || m_IsBusy?.Invoke() == true || m_Pause is { IsOver: false })
            return;
        if (CoolDownSeconds > 0)
            Pause(CoolDownSeconds);
        if (Sound.Length > 0)
            Node.Stage!.Cue(Sound);
        base.Click();
    }

    /// <summary>What a click has begun goes on: as long as it does, others count for nothing. Only when it takes a while the button turns grey.</summary>
    public void WaitWhile(Func<bool> isBusy)
    {
        m_IsBusy = isBusy;
        Node.Stage?.Schedule.Run(Node, ShowBusy());
    }

    /// <summary>For so many seconds from now on clicks count for nothing. Nobody sees that.</summary>
    public void Pause(float seconds)
    {
        m_Pause?.Stop();
        m_Pause = Node.Stage?.Schedule.After(seconds, Node, static () => { });
    }

    /// <summary>A finger on its edge is still there when the button has shrunk.</summary>
    internal override bool Covers(Vector2 point)
    {
        var middle = WindowTree.Space(Node).Translation;
        return base.Covers(m_IsDown ? middle + (point - middle) * Squeeze : point);
    }

    protected internal override void Press(bool down)
    {
        m_IsDown = down;
        ShowState();
        if (!IsOff && Node.Stage is { Motions: var motions })
        {
            if (!motions.IsRunning(Node, MotionKind.Scale))
                m_Rest = down ? Node.Scale : m_Rest;
            motions.Scale(Node, null, down ? m_Rest * Squeeze : m_Rest, down ? SqueezeSeconds : ReturnSeconds, new(down ? Ease.Out : Ease.Spring));
        }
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
        (m_IsOver, m_IsDown, m_IsBusy, m_LooksBusy, m_Pause) = (false, false, null, false, null);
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

    private void ShowState()
    {
        var state = IsOff ? "-off" : m_IsDown ? "-down" : m_IsOver ? "-over" : "";
        if (state == m_State)
            return;
        if (Node.Get<Sprite>() is { } sprite)
        {
            m_Look = Look;
            sprite.Name = NameFor(state);
        }
        if (state == "-off" || m_State == "-off")
            Node.SetGrey(state == "-off");
        m_State = state;
    }

    private string NameFor(string state) => state.Length > 0 && Node.Stage?.Gallery.Has(m_Look + state) == true ? m_Look + state : m_Look;
}
