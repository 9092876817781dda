namespace Dorvane.Engine.Scene;

/// <summary>
/// An owner that isn't a node and ends when <see cref="End"/> is called: a game's state, a service, or a window from
/// opening to closing.
/// </summary>
public sealed class Lifetime : IOwner
{
    public bool Gone { get; private set; }

    public void End() => Gone = true;
}
