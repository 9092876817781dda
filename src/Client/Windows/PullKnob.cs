using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Asks for something by a knob that is pulled along a slide, so that nobody does it by accident.</summary>
public sealed class PullKnob
{
    private const float Edge = 4, ReturnSeconds = 0.2f;

    [At("")] private readonly Sprite m_Slide = null!;
    [At("Label")] private readonly Label m_Label = null!;
    [At("Knob")] private readonly PushButton m_Knob = null!;
    private readonly Func<bool> m_Ask;
    private readonly float m_Pull;

    /// <param name="ask">The knob was pulled and let go. False where nothing was asked for: it goes back.</param>
    /// <param name="pull">So far at least, in units; by default the whole way, and then nobody waits until it is let go.</param>
    public PullKnob(Node slide, Func<bool> ask, float? pull = null)
    {
        Lookup.Bind(this, slide);
        (m_Ask, m_Pull) = (ask, pull ?? End - Rest);
        m_Knob.Dragged += by =>
        {
            Move(m_Knob.Node.Place.X + by.X);
            if (pull is null && IsPulled)
                LetGo();
        };
        m_Knob.Pressed += isDown =>
        {
            if (!isDown)
                LetGo();
        };
        IsHeld = false;
    }

    /// <summary>What was asked for is on its way: the knob rests at the end.</summary>
    public bool IsHeld
    {
        get => !m_Knob.IsOn;
        set
        {
            Move(value ? End : Rest);
            // The words stay clear of it.
            m_Label.Node.Place = m_Label.Node.Place with { X = value ? -Room : Room };
            m_Knob.IsEnabled = m_Knob.IsOn = !value;
        }
    }

    public string Text
    {
        set => m_Label.Text = value;
    }

    private float Rest => -m_Slide.Size.X / 2 + Room;

    private float End => m_Slide.Size.X / 2 - Room;

    private float Room => m_Knob.Node.Need<Sprite>().Size.X / 2 + Edge;

    private bool IsPulled => m_Knob.Node.Place.X - Rest >= m_Pull;

    private void Move(float x) => m_Knob.Node.Place = m_Knob.Node.Place with { X = Math.Clamp(x, Rest, End) };

    private void LetGo()
    {
        if (!IsHeld && !(IsPulled && m_Ask()))
            m_Knob.Node.Stage!.Motions.Place(m_Knob.Node, null, m_Knob.Node.Place with { X = Rest }, ReturnSeconds, new(Ease.Out));
    }
}
