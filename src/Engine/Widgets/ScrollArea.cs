using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Scrolls content that is larger than the area: by dragging, with momentum, and by the mouse wheel. The content of a
/// list is child 1 of the node, after the row template; any other content is child 0.
/// </summary>
public sealed class ScrollArea : TouchArea
{
    private const float WheelStep = 90;
    private const float WheelSeconds = 0.18f;
    private const float ReturnSeconds = 0.25f;
    private const float GlideSeconds = 0.8f;

    /// <summary>Beyond its ends, the content moves by this fraction of the finger's movement.</summary>
    private const float Resistance = 0.4f;

    /// <summary>
    /// Only what the finger moved within this time before it was lifted counts for the momentum. A finger that rested
    /// this long leaves the content where it is.
    /// </summary>
    private static readonly TimeSpan m_MomentumTime = TimeSpan.FromSeconds(0.1);

    private Queue<(long Time, float By)> m_Pulls = [];

    /// <summary>The content's position at offset 0; null until it is first needed.</summary>
    private Vector3? m_StartPlace;

    /// <summary>The offset at which the present scrolling ends.</summary>
    private float m_Target;

    public ScrollArea() => TakesDrags = true;

    /// <summary>True to scroll horizontally, false to scroll vertically.</summary>
    public bool IsAcross { get; set; }

    /// <summary>Scroll position, from 0 at the content's start to 1 at its end.</summary>
    public float Position
    {
        get => FarthestOffset > 0 ? Math.Clamp(Offset / FarthestOffset, 0, 1) : 0;
        set => Jump(Math.Clamp(value, 0, 1) * FarthestOffset);
    }

    /// <summary>The fraction of the content that is visible at once.</summary>
    public float Seen => ViewLength / (ViewLength + FarthestOffset);

    protected internal override bool UsesWheel => FarthestOffset > 0;

    private Node Content => Node.Children.Count > 1 ? Node[1] : Node[0];

    private Vector3 StartPlace => m_StartPlace ??= Content.Place;

    private Box View => Box ?? Node.Need<Widget>().Box;

    private float ViewLength => IsAcross ? View.Width : View.Height;

    private float Offset
    {
        get => IsAcross ? StartPlace.X - Content.Place.X : Content.Place.Y - StartPlace.Y;
        set => Content.Place = PlaceAt(value);
    }

    /// <summary>
    /// The greatest offset. It leaves the same margin after the end of the content as there is before its start at
    /// offset 0.
    /// </summary>
    private float FarthestOffset
    {
        get
        {
            var covered = Covered();
            var view = View;
            var start = StartPlace;
            var leftMargin = start.X + covered.Left - view.Left;
            var topMargin = view.Top - start.Y - covered.Top;
            var margin = IsAcross ? leftMargin : topMargin;
            var length = IsAcross ? covered.Width : covered.Height;
            return Math.Max(0, length + 2 * margin - ViewLength);
        }
    }

    protected internal override void Press(bool down)
    {
        if (down)
            Node.Stage!.Motions.Stop(Content, MotionKind.Place);
        else
            Release();
        base.Press(down);
    }

    protected internal override void Drag(Vector2 by)
    {
        // Stops the scrolling here as well: if the finger went down on a row, the row was pressed and not this area.
        Node.Stage!.Motions.Stop(Content, MotionKind.Place);
        var pull = IsAcross ? -by.X : by.Y;
        var isBeyond = Offset < 0 || Offset > FarthestOffset;
        Offset += isBeyond ? pull * Resistance : pull;
        m_Target = Offset;

        var now = Node.Stage.Host.Clock.GetTimestamp();
        m_Pulls.Enqueue((now, pull));
        base.Drag(by);
    }

    protected internal override void Wheel(float by)
    {
        if (!Node.Stage!.Motions.IsRunning(Content, MotionKind.Place))
            m_Target = Offset;
        Glide(m_Target - by * WheelStep, WheelSeconds);
    }

    /// <summary>Scrolls back to the content's end if the content has become shorter.</summary>
    internal void StayInside()
    {
        if (m_StartPlace is not null && Offset > FarthestOffset)
            Jump(FarthestOffset);
    }

    protected override void Copied()
    {
        base.Copied();
        m_StartPlace = null;
        m_Pulls = [];
    }

    /// <summary>Lets the content glide on with the speed of the finger that was lifted.</summary>
    private void Release()
    {
        ForgetOldPulls();
        var distance = m_Pulls.Sum(pull => pull.By);
        var speed = distance / (float)m_MomentumTime.TotalSeconds;
        m_Pulls.Clear();
        var isBeyond = Offset < 0 || Offset > FarthestOffset;
        if (speed == 0 || isBeyond)
        {
            // If the content was pulled beyond one of its ends, this returns to that end.
            Glide(Offset, ReturnSeconds);
            return;
        }

        // A motion that slows down evenly covers half the distance that it would at its initial speed.
        var glideDistance = speed * GlideSeconds / 2;
        Glide(Offset + glideDistance, GlideSeconds);
    }

    /// <summary>Removes the finger's movements that are too old to count for the momentum.</summary>
    private void ForgetOldPulls()
    {
        var clock = Node.Stage!.Host.Clock;
        while (m_Pulls.TryPeek(out var oldest))
        {
            var age = clock.GetElapsedTime(oldest.Time);
            if (age <= m_MomentumTime)
                return;
            m_Pulls.Dequeue();
        }
    }

    /// <summary>Scrolls with an animation, at most to the content's start or end.</summary>
    private void Glide(float to, float seconds)
    {
        m_Target = Math.Clamp(to, 0, FarthestOffset);
        if (m_Target != Offset)
            Node.Stage!.Motions.Place(Content, null, PlaceAt(m_Target), seconds, new(Ease.Out));
    }

    /// <summary>Scrolls without an animation.</summary>
    private void Jump(float offset)
    {
        Node.Stage?.Motions.Stop(Content, MotionKind.Place);
        m_Target = offset;
        Offset = offset;
    }

    private Vector3 PlaceAt(float offset)
    {
        var movement = IsAcross ? new Vector3(-offset, 0, 0) : new(0, offset, 0);
        return StartPlace + movement;
    }

    /// <summary>The area that the content covers, in its own units.</summary>
    private Box Covered()
    {
        if (Content.Get<Grid>() is { } grid)
            return new(0, -grid.Extent.Y, grid.Extent.X, 0);
        return Content.Get<Widget>()?.Box ?? default;
    }
}
