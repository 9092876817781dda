using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Input;
using Dorvane.Engine.Skin;

namespace Dorvane.Engine.Scene;

/// <summary>
/// Everything that a player sees and touches. Each client and each test has its own stage, and uses it only on the main
/// thread.
/// </summary>
public sealed class Stage
{
    /// <summary>
    /// Size of the screen in window units. It is always the same, whatever the window's size in pixels.
    /// </summary>
    public const float Width = 1280;
    public const float Height = 720;

    /// <summary>
    /// Window units per unit of the windows' <see cref="Node.World"/> matrices, in which half the height of the screen
    /// is 1.
    /// </summary>
    public const float UnitsOfWorld = Height / 2;

    /// <summary>The most that one frame adds to <see cref="Seconds"/>.</summary>
    private const float LongestSeenFrame = 0.1f;

    private readonly WindowTree m_Tree;
    private readonly List<Behaviour> m_Behaviours = [];

    /// <summary>The canvas's scale when the stage was last drawn; 0 if it never was.</summary>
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

    /// <summary>A routine, motion, component or input handler threw an exception. The stage keeps running.</summary>
    public event Action<Exception>? Failed;

    /// <summary>A widget asks for a sound, by name.</summary>
    public event Action<string>? Cued;

    public IHost Host { get; }

    /// <summary>Pictures and fonts for the widgets.</summary>
    public Gallery Gallery { get; }

    /// <summary>Root of the 3D scene: x points right, y up, z away from the viewer.</summary>
    public Node World { get; } = new("World");

    /// <summary>
    /// Root of all windows. They are measured in window units: 1280 x 720, with the origin in the centre and y pointing
    /// up.
    /// </summary>
    public Node Windows { get; } = new("Windows");

    public Schedule Schedule { get; } = new();

    public Motions Motions { get; } = new();

    public Touches Touches { get; }

    /// <summary>
    /// Speed of game time: 1 is real time; 0 stops motions, timed waits and everything else that depends on it.
    /// </summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>
    /// How long the player has watched this stage. A slow frame counts only in part, since he sees nothing new during
    /// it.
    /// </summary>
    public double Seconds { get; private set; }

    /// <summary>
    /// Whether the stage has ever been drawn. If not, nobody sees it, and no pictures need to be prepared.
    /// </summary>
    public bool HasBeenDrawn => m_Scale > 0;

    /// <summary>Runs one frame: input, behaviours, routines and motions.</summary>
    public void Step(float seconds)
    {
        Seconds += Math.Min(seconds, LongestSeenFrame);
        // Ends the previous frame, which has been drawn by now.
        Schedule.EndFrame();
        Touches.Step();
        seconds *= TimeScale;
        RunAll(StartAndUpdate, seconds);
        Schedule.Step(seconds);
        Motions.Step(seconds);
        RunAll(static (behaviour, seconds) => behaviour.LateUpdate(seconds), seconds);
    }

    /// <summary>
    /// Draws the stage. This changes nothing in the game, which also runs while the window is minimised or if there is
    /// none.
    /// </summary>
    public void Draw(ICanvas canvas)
    {
        m_Scale = canvas.Scale;
        DrawWorld(World, canvas);
        m_Tree.Draw(canvas);
    }

    /// <summary>
    /// Reads the large pictures and creatures of a template on other threads, before it is shown. Otherwise its first
    /// frame would take long. The task ends when all are read.
    /// </summary>
    public Task Prepare(Node template) =>
        HasBeenDrawn ? Task.WhenAll(template.All<Visual>().Select(visual => visual.Prepare(this))) : Task.CompletedTask;

    public Task Prepare(Picture picture)
    {
        var isCached = picture.Slot is not null;
        return HasBeenDrawn && !isCached ? picture.PaintAhead(m_Scale) : Task.CompletedTask;
    }

    public void Cue(string sound) => Cued?.Invoke(sound);

    /// <summary>
    /// Finds a visible node in the windows by a path that may begin at any node. If several match, returns the topmost;
    /// null if none does.
    /// </summary>
    public Node? Find(string path) => Search(Windows, path);

    /// <summary>Returns a node's position on the screen, in window units.</summary>
    public static Vector2 PlaceOf(Node node) => WindowTree.Space(node).Translation;

    /// <summary>Returns the touch area that a finger would press at a point; null if there is only the scene.</summary>
    public TouchArea? Under(Vector2 point) => m_Tree.Under(point);

    internal void Report(Exception fault)
    {
        if (Failed is null)
            throw new InvalidOperationException("Nobody listens to the stage's failures.", fault);
        Failed(fault);
    }

    internal void ComponentAdded(Component component)
    {
        if (component is Behaviour behaviour)
            m_Behaviours.Add(behaviour);
    }

    internal void ComponentRemoved(Component component)
    {
        var index = component is Behaviour behaviour ? m_Behaviours.IndexOf(behaviour) : -1;
        if (index >= 0)
            m_Behaviours[index] = Nobody.Instance;
        Touches.ComponentRemoved(component);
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

    private static void StartAndUpdate(Behaviour behaviour, float seconds)
    {
        if (!behaviour.IsStarted)
        {
            behaviour.IsStarted = true;
            behaviour.Start();
        }
        behaviour.Update(seconds);
    }

    /// <summary>Calls <paramref name="step"/> for each behaviour whose node is visible.</summary>
    private void RunAll(Action<Behaviour, float> step, float seconds)
    {
        // Behaviours that join during this loop run in the next one. Those that leave are replaced by Nobody, so that
        // the indices stay valid.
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
