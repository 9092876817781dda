namespace Dorvane.Engine.Scene;

/// <summary>A part of a node that draws something or adds a function.</summary>
public abstract class Component
{
    private Node? m_Node;

    /// <summary>The node that this component belongs to. Throws if it hasn't been added to one yet.</summary>
    public Node Node
    {
        get => m_Node ?? throw new InvalidOperationException($"This {GetType().Name} sits on no node yet.");
        internal set => m_Node = value;
    }

    /// <summary>
    /// Returns a copy for the copy of a node. Only values are copied: event handlers stay with the original, and the
    /// copy looks up other nodes itself.
    /// </summary>
    internal Component Copy()
    {
        var copy = (Component)MemberwiseClone();
        copy.m_Node = null;
        copy.Copied();
        return copy;
    }

    /// <summary>
    /// Called on a copy. Override it to reset what belongs to the original: events, other nodes and lists.
    /// </summary>
    protected virtual void Copied() { }

    /// <summary>Called when the node is removed for good.</summary>
    protected internal virtual void Dropped() { }
}
