namespace Dorvane.Engine.Scene;

/// <summary>A component that acts by itself while its node is visible.</summary>
public abstract class Behaviour : Component
{
    internal bool IsStarted { get; set; }

    /// <summary>Once, before the first frame in which the node is visible.</summary>
    protected internal virtual void Start()
    {
    }

    protected internal virtual void Update(float seconds)
    {
    }

    /// <summary>After everything else has moved.</summary>
    protected internal virtual void LateUpdate(float seconds)
    {
    }

    protected override void Copied() => IsStarted = false;
}
