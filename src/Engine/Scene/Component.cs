namespace Dorvane.Engine.Scene;

/// <summary>What a node can do or show.</summary>
public abstract class Component
{
    private Node? m_Node;

    /// <summary>The node that carries it.</summary>
    public Node Node
    {
        get => m_Node ?? throw new InvalidOperationException($"This {GetType().Name} sits on no node yet.");
        internal set => m_Node = value;
    }

    /// <summary>
    /// A copy for a copied node. It keeps values only: subscribers stay with the original, and other nodes are looked up anew.
    /// </summary>
    internal Component Copy()
    {
        var copy = (Component)MemberwiseClone();
        copy.m_Node = null;
        copy.Copied();
        return copy;
    }

    /// <summary>Forget here what belongs to the original: events, other nodes, lists.</summary>
    protected virtual void Copied()
    {
    }

    /// <summary>The node has been dropped.</summary>
    protected internal virtual void Dropped()
    {
    }
}
