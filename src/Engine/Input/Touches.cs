using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Input;

/// <summary>
/// Passes the player's input, in order, to the touch areas and to the component with the keyboard focus.
/// </summary>
public sealed class Touches
{
    /// <summary>How far a finger may move, in window units, before its press becomes a drag.</summary>
    internal const float DragThreshold = 12;

    private static readonly Vector2 m_FarAway = new(-1e6f);

    private readonly Stage m_Stage;
    private readonly WindowTree m_Tree;
    private readonly Queue<InputEvent> m_QueuedInputs = [];

    /// <summary>The keys pressed since the last frame that the component with the focus didn't use.</summary>
    private readonly List<Key> m_UnusedKeys = [];

    /// <summary>The fingers that are down, by number.</summary>
    private readonly Dictionary<int, Grip> m_Grips = [];

    private readonly PressRun m_PressRun = new();
    private TouchArea? m_Hovered;
    private IKeyTarget? m_Focus;

    internal Touches(Stage stage, WindowTree tree)
    {
        m_Stage = stage;
        m_Tree = tree;
    }

    /// <summary>
    /// A finger went down (true) or was released (false). The node is that of the touch area that the finger presses or
    /// drags; null if there is only the scene, or if the area has been removed.
    /// </summary>
    public event Action<Node?, bool>? Pressed;

    /// <summary>
    /// Input for the scene: each finger that went down on no touch area, until it is released, and every mouse movement
    /// without a pressed button.
    /// </summary>
    public event Action<InputEvent>? Missed;

    /// <summary>Position of the mouse or the last finger.</summary>
    public Vector2 Pointer { get; private set; }

    public IKeyTarget? Focus
    {
        get => m_Focus;
        set
        {
            if (m_Focus == value)
                return;
            var before = m_Focus;
            m_Focus = value;
            before?.FocusChanged(false);
            value?.FocusChanged(true);
        }
    }

    /// <summary>Queues an input event. It is handled in the next frame.</summary>
    public void Take(in InputEvent input) => m_QueuedInputs.Enqueue(input);

    /// <summary>
    /// Releases all fingers as if they were far outside the screen, so that nothing stays pressed and nothing is
    /// clicked.
    /// </summary>
    public void LetGo() => Take(new(InputKind.LetGo));

    /// <summary>
    /// Returns whether a key was pressed since the last frame and the component with the focus didn't use it.
    /// </summary>
    public bool WentDown(Key key) => m_UnusedKeys.Contains(key);

    internal void Step()
    {
        m_UnusedKeys.Clear();
        while (m_QueuedInputs.TryDequeue(out var input))
            try
            {
                Handle(input);
            }
            catch (Exception fault)
            {
                m_Stage.Report(fault);
            }
    }

    /// <summary>Forgets a component that has left the stage, so that it gets no further input.</summary>
    internal void ComponentRemoved(Component component)
    {
        if (component is IKeyTarget && component == m_Focus as Component)
            Focus = null;
        if (component is not TouchArea area)
            return;
        if (m_Hovered == area)
            m_Hovered = null;
        foreach (var grip in m_Grips.Values)
            if (grip.Area == area)
                grip.Area = null;
    }

    private void Handle(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Press:
                Press(input);
                break;
            case InputKind.Release:
                Release(input);
                break;
            case InputKind.LetGo:
                foreach (var finger in m_Grips.Keys.ToArray())
                    Release(new(InputKind.Release, m_FarAway, finger));
                break;
            case InputKind.Move:
                Move(input);
                break;
            case InputKind.Wheel:
                var scrolled = m_Tree.Under(Pointer, static area => area.UsesWheel);
                scrolled?.Wheel(input.At.Y);
                break;
            default:
                HandleKey(input);
                break;
        }
    }

    private void HandleKey(in InputEvent input)
    {
        if (m_Focus is { Node.Visible: false })
            Focus = null;
        var isUsed = m_Focus?.Take(input) == true;
        if (!isUsed && input is { Kind: InputKind.Key, IsRepeat: false })
            m_UnusedKeys.Add(input.Key);
    }

    private void Press(in InputEvent input)
    {
        Pointer = input.At;
        var area = m_Tree.Under(input.At);

        // A repeated press is meant for what the first one hit, not for an area that has appeared there since.
        var isMeantForArea = m_PressRun.AddPress(area, input.At, m_Stage.Seconds);
        var takesEveryPress = area?.TakesEveryPress == true;
        if (!isMeantForArea && !takesEveryPress)
            return;

        m_Grips[input.Finger] = new()
        {
            Area = area,
            ReturnCount = area?.Node.Returns ?? 0,
            Start = input.At,
            Last = input.At,
            IsMissed = area is null,
        };
        Focus = area?.Node.Get<IKeyTarget>();

        Pressed?.Invoke(area?.Node, true);
        if (area is null)
            Missed?.Invoke(input);
        else
            area.Press(true);
    }

    private void Move(in InputEvent input)
    {
        Pointer = input.At;
        if (!m_Grips.TryGetValue(input.Finger, out var grip))
        {
            // The mouse moves without a pressed button.
            Hover(m_Tree.Under(input.At));
            Missed?.Invoke(input);
            return;
        }
        if (grip.IsMissed)
            Missed?.Invoke(input);

        var movement = input.At - grip.Last;
        if (!grip.IsDrag && Vector2.Distance(input.At, grip.Start) > DragThreshold)
        {
            // The press becomes a drag, which includes the finger's movement so far.
            grip.IsDrag = true;
            movement = input.At - grip.Start;
            HandOverToAreaAround(grip);
            // Ends the series of repeated presses: dragging a list moves another row under the finger, and the next
            // press is meant for that row.
            if (grip.Area is { TakesDrags: true })
                m_PressRun.End();
        }
        grip.Last = input.At;
        if (grip.IsDrag)
            grip.Area?.Drag(movement);
    }

    private void Release(in InputEvent input)
    {
        if (!m_Grips.Remove(input.Finger, out var grip))
            return;
        var area = grip.Area;
        var isClick = IsClick(grip, input.At);
        Pressed?.Invoke(area?.Node, false);
        if (grip.IsMissed)
            Missed?.Invoke(input);

        area?.Press(false);
        // The events above may have switched the area off.
        if (isClick && area!.IsOn)
            area.Click();
        Hover(m_Tree.Under(input.At));
    }

    /// <summary>
    /// Whether a finger that is released at <paramref name="position"/> clicks the area that it pressed. It may have
    /// moved, but it must still be on that area.
    /// </summary>
    private bool IsClick(Grip grip, Vector2 position)
    {
        if (grip.Area is not { TakesDrags: false } area)
            return false;
        var wasHidden = area.Node.Returns != grip.ReturnCount;
        if (wasHidden || !area.Covers(position))
            return false;

        // Something else may have appeared on top of the area.
        var top = m_Tree.Under(position);
        return top?.Node.IsInside(area.Node) == true;
    }

    /// <summary>
    /// Passes a moving finger from the area that it pressed to the list, slider or page around that area, if there is
    /// one.
    /// </summary>
    private static void HandOverToAreaAround(Grip grip)
    {
        if (grip.Area is not { TakesDrags: false } pressed)
            return;
        for (var node = pressed.Node.Parent; node is not null; node = node.Parent)
            if (node.Get<TouchArea>() is { IsOn: true, TakesDrags: true } taker)
            {
                grip.Area = taker;
                pressed.Press(false);
                return;
            }
    }

    private void Hover(TouchArea? area)
    {
        if (area == m_Hovered)
            return;
        var before = m_Hovered;
        m_Hovered = area;
        before?.Hover(false);
        area?.Hover(true);
    }

    /// <summary>A finger that is down.</summary>
    private sealed class Grip
    {
        /// <summary>The area that gets the finger's movements; null if there is only the scene.</summary>
        public TouchArea? Area;

        /// <summary>
        /// The area's <see cref="Node.Returns"/> when the finger went down: how often it had been hidden and shown
        /// again.
        /// </summary>
        public int ReturnCount;

        public Vector2 Start;
        public Vector2 Last;
        public bool IsDrag;

        /// <summary>True if the finger went down on no area. The scene then gets its movements.</summary>
        public bool IsMissed;
    }
}
