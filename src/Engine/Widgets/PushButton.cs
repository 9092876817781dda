using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Clicks, and shows that it does. The sprite beside it changes to the "-over", "-down" and "-off" pictures of its name, where there are any.
/// </summary>
public class PushButton : TouchArea
{
    private const float Squeeze = 0.95f, SqueezeSeconds = 0.05f, ReturnSeconds = 0.16f;

    private bool m_IsOver;
    private bool m_IsDown;
    private bool m_IsCooling;
    private string m_State = "";
    private string m_Look = "";
    private System.Numerics.Vector3 m_Rest = System.Numerics.Vector3.One;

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

    public override void Click()
    {
        if (!IsOn || !IsEnabled || m_IsCooling)
            return;
        if (CoolDownSeconds > 0)
        {
            m_IsCooling = true;
            Node.Stage!.Schedule.After(CoolDownSeconds, Node, () => m_IsCooling = false);
        }
        if (Sound.Length > 0)
            Node.Stage!.Cue(Sound);
        base.Click();
    }

    protected internal override void Press(bool down)
    {
        m_IsDown = down;
        ShowState();
        if (IsEnabled && Node.Stage is { Motions: var motions })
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
        (m_IsOver, m_IsDown, m_IsCooling) = (false, false, false);
    }

    private void ShowState()
    {
        var state = !IsEnabled ? "-off" : m_IsDown ? "-down" : m_IsOver ? "-over" : "";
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
