namespace Dorvane.Engine.Scene;

/// <summary>A component that throws sparks, bubbles or coins.</summary>
public interface IParticles
{
    /// <summary>How large a particle is when it appears.</summary>
    float StartSize { get; set; }
}
