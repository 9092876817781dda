namespace Dorvane.Engine.Scene;

/// <summary>A component that emits particles, such as sparks, bubbles or coins.</summary>
public interface IParticles
{
    /// <summary>Size of a particle when it appears.</summary>
    float StartSize { get; set; }
}
