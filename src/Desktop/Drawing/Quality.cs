using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>How much the machine can draw.</summary>
public static class Quality
{
    private static readonly string[] m_Software = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Software", "GDI Generic", "Basic Render"];

    /// <summary>Ripples, rims and fine bodies are for machines with a graphics card.</summary>
    public static bool IsRich(GL gl) => gl.GetStringS(StringName.Renderer) is var name && !m_Software.Any(one => name.Contains(one, StringComparison.OrdinalIgnoreCase));
}
