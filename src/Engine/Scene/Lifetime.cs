namespace Dorvane.Engine.Scene;

/// <summary>An owner that ends when told, for things that are no node: a game's state, a service, one opening of a window.</summary>
public sealed class Lifetime : IOwner
{
    public bool Gone { get; private set; }

    public void End() => Gone = true;
}
