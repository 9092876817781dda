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
    public static bool IsRich(GL gl)
    {
        var name = gl.GetStringS(StringName.Renderer);
        return !m_Software.Any(renderer => name.Contains(renderer, StringComparison.OrdinalIgnoreCase));
    }
}
