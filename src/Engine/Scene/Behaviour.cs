namespace Dorvane.Engine.Scene;

/// <summary>A component that is updated in each frame in which its node is visible.</summary>
public abstract class Behaviour : Component
{
    internal bool IsStarted { get; set; }

    /// <summary>Called once, before the first update.</summary>
    protected internal virtual void Start() { }

    protected internal virtual void Update(float seconds) { }

    /// <summary>Called in each frame after all updates, routines and motions.</summary>
    protected internal virtual void LateUpdate(float seconds) { }

    protected override void Copied() => IsStarted = false;
}
