using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>Something that an effect can follow.</summary>
public interface IGlobalEffect
{
    /// <summary>In the world.</summary>
    Vector3 Position { get; }
}
