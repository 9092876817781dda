using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// A knob that the player pulls along a slide to request something, so that he can't do it by accident.
/// </summary>
public sealed class PullKnob
{
    private const float Edge = 4;
    private const float ReturnSeconds = 0.2f;

    [At("")] private readonly Sprite m_Slide = null!;
    [At("Label")] private readonly Label m_Label = null!;
    [At("Knob")] private readonly PushButton m_Knob = null!;
    private readonly Func<bool> m_Ask;
    private readonly float m_Pull;

    /// <param name="ask">Called when the knob has been pulled far enough. Returns false if nothing was requested; the
    /// knob then slides back.</param>
    /// <param name="pull">
    /// How far the knob must be pulled at least, in units, before the player releases it. If null, it must reach the
    /// end of the slide, and <paramref name="ask"/> is called as soon as it does.
    /// </param>
    public PullKnob(Node slide, Func<bool> ask, float? pull = null)
    {
        Lookup.Bind(this, slide);
        m_Ask = ask;
        var slideLength = End - Rest;
        m_Pull = pull ?? slideLength;
        var asksAtEnd = pull is null;
        m_Knob.Dragged += distance =>
        {
            Move(m_Knob.Node.Place.X + distance.X);
            // Makes the request while the player still holds the knob. The caller then sets IsHeld, and so
            // AskOrSlideBack does nothing when the player releases the knob.
            if (asksAtEnd && IsPulled)
                AskOrSlideBack();
        };
        m_Knob.Pressed += isDown =>
        {
            if (!isDown)
                AskOrSlideBack();
        };
        IsHeld = false;
    }

    /// <summary>
    /// True from a request until the player may make the next one: the knob stays at the end of the slide and can't be
    /// pulled.
    /// </summary>
    public bool IsHeld
    {
        get => !m_Knob.IsOn;
        set
        {
            Move(value ? End : Rest);
            // Move the text to the side, so that the knob doesn't cover it.
            m_Label.Node.Place = m_Label.Node.Place with { X = value ? -Room : Room };
            m_Knob.IsOn = !value;
            m_Knob.IsEnabled = !value;
        }
    }

    public string Text
    {
        set => m_Label.Text = value;
    }

    // Positions of the knob at the beginning and at the end of the slide.
    private float Rest => -m_Slide.Size.X / 2 + Room;

    private float End => m_Slide.Size.X / 2 - Room;

    /// <summary>Distance of the knob's middle from an end of the slide.</summary>
    private float Room => m_Knob.Node.Need<Sprite>().Size.X / 2 + Edge;

    private bool IsPulled => m_Knob.Node.Place.X - Rest >= m_Pull;

    private void Move(float x) => m_Knob.Node.Place = m_Knob.Node.Place with { X = Math.Clamp(x, Rest, End) };

    /// <summary>
    /// Makes the request if the knob was pulled far enough. Otherwise, the knob slides back. Does nothing if
    /// <see cref="IsHeld"/> is set, since the request has already been made.
    /// </summary>
    private void AskOrSlideBack()
    {
        if (IsHeld)
            return;
        if (IsPulled)
        {
            var isAsked = m_Ask();
            if (isAsked)
                return;
        }
        var knob = m_Knob.Node;
        knob.Stage!.Motions.Place(knob, from: null, knob.Place with { X = Rest }, ReturnSeconds, new(Ease.Out));
    }
}
