using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>Something that an effect can follow.</summary>
public interface IGlobalEffect
{
    /// <summary>In world coordinates.</summary>
    Vector3 Position { get; }
}
