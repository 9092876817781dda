using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Input;
using Dorvane.Engine.Skin;

namespace Dorvane.Engine.Scene;

/// <summary>Everything that a player sees and touches. Main thread only; a client has one, each test its own.</summary>
public sealed class Stage
{
    /// <summary>The screen is always this large, in window units, whatever the window's size in pixels.</summary>
    public const float Width = 1280, Height = 720;

    /// <summary>Window units in one unit of the world that the windows' camera sees: half its height is 1.</summary>
    public const float UnitsOfWorld = Height / 2;

    /// <summary>Of a longer frame no more counts as seen.</summary>
    private const float LongestSeen = 0.1f;

    private readonly WindowTree m_Tree;
    private readonly List<Behaviour> m_Behaviours = [];
    private float m_Scale;

    public Stage(IHost host)
    {
        Host = host;
        Gallery = new(host.Assets);
        Windows.Scale = new(1 / UnitsOfWorld);
        Windows.Add(new Pane());
        Windows.Enter(this);
        World.Enter(this);
        m_Tree = new(Windows);
        Touches = new(this, m_Tree);
        Schedule.Failed += Report;
        Motions.Failed += Report;
    }

    /// <summary>An exception that nobody else may catch: the stage goes on without the routine, motion or widget that threw it.</summary>
    public event Action<Exception>? Failed;

    /// <summary>A widget wants a sound, by name.</summary>
    public event Action<string>? Cued;

    public IHost Host { get; }

    /// <summary>Pictures and fonts for its widgets.</summary>
    public Gallery Gallery { get; }

    /// <summary>The scene in depth: x right, y up, z away from the viewer.</summary>
    public Node World { get; } = new("World");

    /// <summary>Windows: 1280 x 720 units, origin in the centre, y up.</summary>
    public Node Windows { get; } = new("Windows");

    public Schedule Schedule { get; } = new();

    public Motions Motions { get; } = new();

    public Touches Touches { get; }

    /// <summary>Game time per real time: 0 pauses routines, motions and behaviours.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>How long the player has watched it. While a frame takes long, he sees nothing new.</summary>
    public double Seconds { get; private set; }

    /// <summary>Somebody looks at it. Without, nothing needs to be prepared.</summary>
    public bool IsDrawn => m_Scale > 0;

    /// <summary>One frame.</summary>
    public void Step(float seconds)
    {
        Seconds += Math.Min(seconds, LongestSeen);
        Schedule.EndFrame();
        Touches.Step();
        seconds *= TimeScale;
        Run(static (behaviour, seconds) =>
        {
            if (!behaviour.IsStarted)
            {
                behaviour.IsStarted = true;
                behaviour.Start();
            }
            behaviour.Update(seconds);
        }, seconds);
        Schedule.Step(seconds);
        Motions.Step(seconds);
        Run(static (behaviour, seconds) => behaviour.LateUpdate(seconds), seconds);
    }

    /// <summary>Only draws: a minimised or headless stage goes on without it.</summary>
    public void Draw(ICanvas canvas)
    {
        m_Scale = canvas.Scale;
        DrawWorld(World, canvas);
        m_Tree.Draw(canvas);
    }

    /// <summary>
    /// Big pictures and creatures take long to read. Those of something that will soon be shown are read by other threads until the task ends, and its first
    /// frame doesn't stand still.
    /// </summary>
    public Task Prepare(Node template) => IsDrawn ? Task.WhenAll(template.All<Visual>().Select(visual => visual.Prepare(this))) : Task.CompletedTask;

    public Task Prepare(Picture picture) => IsDrawn && picture.Slot is null ? picture.PaintAhead(m_Scale) : Task.CompletedTask;

    public void Cue(string sound) => Cued?.Invoke(sound);

    /// <summary>A node of a window by a path that begins anywhere: the topmost that can be seen.</summary>
    public Node? Find(string path) => Search(Windows, path);

    /// <summary>A node's place on the screen, in window units.</summary>
    public static Vector2 PlaceOf(Node node) => WindowTree.Space(node).Translation;

    /// <summary>What a finger would press there; null for the scene.</summary>
    public TouchArea? Under(Vector2 point) => m_Tree.Under(point);

    internal void Report(Exception fault)
    {
        if (Failed is null)
            throw new InvalidOperationException("Nobody listens to the stage's failures.", fault);
        Failed(fault);
    }

    internal void Joined(Component component)
    {
        if (component is Behaviour behaviour)
            m_Behaviours.Add(behaviour);
    }

    internal void Left(Component component)
    {
        if (component is Behaviour behaviour && m_Behaviours.IndexOf(behaviour) is var at and >= 0)
            m_Behaviours[at] = Nobody.Instance;
        Touches.Left(component);
    }

    private static Node? Search(Node node, string path)
    {
        if (!node.Visible)
            return null;
        for (var i = node.Children.Count - 1; i >= 0; i--)
            if (Search(node.Children[i], path) is { } below)
                return below;
        return node.Find(path) is { Visible: true } found ? found : null;
    }

    internal static void DrawWorld(Node node, ICanvas canvas)
    {
        if (!node.Shown)
            return;
        foreach (var component in node.Components)
            if (component is Visual visual)
            {
                canvas.Place(Matrix3x2.Identity);
                visual.Show(canvas);
            }
        for (var i = 0; i < node.Children.Count; i++)
            DrawWorld(node.Children[i], canvas);
    }

    private void Run(Action<Behaviour, float> step, float seconds)
    {
        // Those that join on the way begin in the next pass; those that leave are replaced, so that no place shifts.
        var count = m_Behaviours.Count;
        for (var i = 0; i < count; i++)
        {
            var behaviour = m_Behaviours[i];
            if (behaviour == Nobody.Instance || !behaviour.Node.Visible)
                continue;
            try
            {
                step(behaviour, seconds);
            }
            catch (Exception fault)
            {
                Report(fault);
            }
        }
        m_Behaviours.RemoveAll(static behaviour => behaviour == Nobody.Instance);
    }

    private sealed class Nobody : Behaviour
    {
        public static readonly Nobody Instance = new();
    }
}
