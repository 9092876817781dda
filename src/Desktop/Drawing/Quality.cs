using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>Decides how many effects the machine can draw.</summary>
public static class Quality
{
    private static readonly string[] m_Software =
    ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Software", "GDI Generic", "Basic Render"];

    /// <summary>
    /// Whether to draw ripples, rim light and detailed creatures: only with a graphics card, not with a software
    /// renderer.
    /// </summary>
    public static bool IsRich(GL gl) =>
        gl.GetStringS(StringName.Renderer) is var name
        && !m_Software.Any(one => name.Contains(one, StringComparison.OrdinalIgnoreCase));
}
