using System.Globalization;
using System.Numerics;

namespace Dorvane.Engine.Scene;

/// <summary>
/// A node of the scene tree, with a name, components and children. A node outside a stage is a template: it can be
/// searched and copied, but nothing in it runs.
/// </summary>
public sealed class Node : IOwner
{
    private readonly List<Node> m_Children = [];
    private readonly List<Component> m_Components = [];
    private Vector3 m_Place;
    private Quaternion m_Turn = Quaternion.Identity;
    private Vector3 m_Scale = Vector3.One;
    private Matrix4x4 m_World;

    /// <summary>True if <see cref="World"/> must be calculated again.</summary>
    private bool m_IsWorldStale = true;

    private int m_Returns;
    private double m_ShownAt;

    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        if (parent is not null)
            MoveUnder(parent);
    }

    public string Name { get; set; }

    public Node? Parent { get; private set; }

    /// <summary>The stage that this node is on; null for templates.</summary>
    public Stage? Stage { get; private set; }

    public IReadOnlyList<Node> Children => m_Children;

    /// <summary>Position relative to the parent.</summary>
    public Vector3 Place
    {
        get => m_Place;
        set
        {
            m_Place = value;
            MarkMoved();
        }
    }

    public Quaternion Turn
    {
        get => m_Turn;
        set
        {
            m_Turn = value;
            MarkMoved();
        }
    }

    public Vector3 Scale
    {
        get => m_Scale;
        set
        {
            m_Scale = value;
            MarkMoved();
        }
    }

    /// <summary>Opacity of the node and everything below it, 0 to 1.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Whether the node itself is shown. It is only visible if all its parents are shown too.</summary>
    public bool Shown
    {
        get;
        set
        {
            if (value && !field)
            {
                m_Returns++;
                m_ShownAt = Stage?.Seconds ?? 0;
            }
            field = value;
        }
    } = true;

    /// <summary>Whether the node is on a stage, and it and all its parents are shown.</summary>
    public bool Visible
    {
        get
        {
            for (var node = this; node is not null; node = node.Parent)
                if (!node.Shown)
                    return false;
            return Stage is not null;
        }
    }

    /// <summary>
    /// Counts how often the node or one of its parents was hidden and shown again. If the count has changed, the node
    /// may show something else than before.
    /// </summary>
    public int Returns => m_Returns + (Parent?.Returns ?? 0);

    /// <summary>
    /// When the node or one of its parents was last put on the stage or shown again, in
    /// <see cref="Scene.Stage.Seconds"/>.
    /// </summary>
    public double ShownAt => Math.Max(m_ShownAt, Parent?.ShownAt ?? 0);

    /// <summary>
    /// Whether the node has been dropped. A reference to a dropped node can still be used to ask this.
    /// </summary>
    public bool Gone { get; private set; }

    /// <summary>Transformation from the node's own units to those of its stage.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            if (m_IsWorldStale)
            {
                m_World =
                    Matrix4x4.CreateScale(m_Scale)
                    * Matrix4x4.CreateFromQuaternion(m_Turn)
                    * Matrix4x4.CreateTranslation(m_Place);
                if (Parent is not null)
                    m_World *= Parent.World;
                m_IsWorldStale = false;
            }
            return ref m_World;
        }
    }

    /// <summary>
    /// The component that makes this node and everything below it a layer of its own; null if there is none, as on most
    /// nodes.
    /// </summary>
    public Pane? Pane { get; private set; }

    internal List<Component> Components => m_Components;

    /// <summary>The names from the tree's root to this node, for error messages.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    public Node this[int child] =>
        child >= 0 && child < m_Children.Count
            ? m_Children[child]
            : throw new ArgumentOutOfRangeException(
                nameof(child),
                $"{Path} has {m_Children.Count} children, no number {child}."
            );

    /// <summary>
    /// Finds a node below this one by names or child numbers, such as "Center/Line/3"; null if there is none.
    /// </summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var step in path.AsSpan().Split('/'))
        {
            var child = node.FindChild(path.AsSpan(step));
            if (child is null)
                return null;
            node = child;
        }
        return node;
    }

    /// <summary>Returns whether this node is below another one, or is that node itself.</summary>
    public bool IsInside(Node other)
    {
        var node = this;
        while (node is not null && node != other)
            node = node.Parent;
        return node is not null;
    }

    /// <summary>Returns the node's first component of a type; null if it has none.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in m_Components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>Returns the node's first component of a type. Throws if it has none.</summary>
    public T Need<T>()
        where T : class => Get<T>() ?? throw new InvalidOperationException($"{Path} has no {typeof(T).Name}.");

    /// <summary>
    /// Returns all components of a type on this node and below it, including hidden nodes, parents first.
    /// </summary>
    public IEnumerable<T> All<T>()
        where T : class
    {
        foreach (var component in m_Components)
            if (component is T found)
                yield return found;
        foreach (var child in m_Children)
            foreach (var found in child.All<T>())
                yield return found;
    }

    public T Add<T>(T component)
        where T : Component
    {
        component.Node = this;
        m_Components.Add(component);
        Pane ??= component as Pane;
        Stage?.ComponentAdded(component);
        return component;
    }

    /// <summary>
    /// Makes this node the last child of another one. Its position relative to the parent stays the same, so it may
    /// move on the screen.
    /// </summary>
    public void MoveUnder(Node parent)
    {
        Parent?.m_Children.Remove(this);
        Parent = parent;
        parent.m_Children.Add(this);
        MarkMoved();
        if (Stage != parent.Stage)
            Enter(parent.Stage);
    }

    /// <summary>Moves this node to another index among its siblings. The last one is drawn on top.</summary>
    public void SetNumber(int number)
    {
        if (Parent is null)
            return;
        Parent.m_Children.Remove(this);
        var index = Math.Clamp(number, 0, Parent.m_Children.Count);
        Parent.m_Children.Insert(index, this);
    }

    /// <summary>
    /// Adds a copy of this node, with all components and children, to a parent. This is how a template becomes a window
    /// or a row.
    /// </summary>
    public Node CopyUnder(Node parent)
    {
        var copy = Copy();
        copy.MoveUnder(parent);
        return copy;
    }

    /// <summary>
    /// Removes the node and everything below it for good. Their routines, delayed calls and motions end.
    /// </summary>
    public void Drop()
    {
        if (Gone)
            return;
        Parent?.m_Children.Remove(this);
        DropSubtree();
        Parent = null;
    }

    public void DropChildren()
    {
        while (m_Children.Count > 0)
            m_Children[^1].Drop();
    }

    internal void Enter(Stage? stage)
    {
        foreach (var component in m_Components)
            Stage?.ComponentRemoved(component);
        Stage = stage;
        m_ShownAt = stage?.Seconds ?? 0;
        foreach (var component in m_Components)
            stage?.ComponentAdded(component);
        foreach (var child in m_Children)
            child.Enter(stage);
    }

    private Node? FindChild(ReadOnlySpan<char> name)
    {
        foreach (var child in m_Children)
            if (name.SequenceEqual(child.Name))
                return child;
        var isNumber = int.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out var number);
        return isNumber && number < m_Children.Count ? m_Children[number] : null;
    }

    private Node Copy()
    {
        var copy = new Node(Name)
        {
            m_Place = m_Place,
            m_Turn = m_Turn,
            m_Scale = m_Scale,
            Alpha = Alpha,
            Shown = Shown,
        };
        foreach (var component in m_Components)
            copy.Add(component.Copy());
        foreach (var child in m_Children)
            child.Copy().MoveUnder(copy);
        return copy;
    }

    private void DropSubtree()
    {
        Gone = true;
        Shown = false;
        while (m_Children.Count > 0)
        {
            var child = m_Children[^1];
            m_Children.RemoveAt(m_Children.Count - 1);
            child.DropSubtree();
            child.Parent = null;
        }
        foreach (var component in m_Components)
        {
            Stage?.ComponentRemoved(component);
            component.Dropped();
        }
        Stage = null;
    }

    private void MarkMoved()
    {
        // If this node was already marked, everything below it is, too.
        if (m_IsWorldStale)
            return;
        m_IsWorldStale = true;
        foreach (var child in m_Children)
            child.MarkMoved();
    }
}
