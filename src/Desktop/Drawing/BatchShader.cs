using System.Numerics;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Draws everything flat. Software GL pays for each step at each pixel, so there is one: what else a picture needs is done once, before it goes to the card.
/// Nothing here has depth. The colour is not flat, though it could be: Mesa takes two triangles for one rectangle only where nothing is.
/// </summary>
internal sealed class BatchShader : IDisposable
{
    private const string Corners = """
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 placeInTexture;
        layout(location = 2) in vec4 colour;
        uniform vec4 projection;
        noperspective out vec2 at;
        noperspective out vec4 fill;

        void main() {
            at = placeInTexture;
            fill = colour;
            gl_Position = vec4(place * projection.xy + projection.zw, 0.0, 1.0);
        }
        """;

    private const string Pixels = """
        noperspective in vec2 at;
        noperspective in vec4 fill;
        out vec4 pixel;
        uniform sampler2D picture;

        void main() {
            pixel = texture(picture, at) * fill;
        }
        """;

    private readonly Shader m_Shader;
    private readonly int m_Projection;

    public BatchShader(GL gl)
    {
        m_Shader = new(gl, Corners, Pixels, "picture");
        m_Projection = m_Shader.Find("projection");
    }

    public void Use(in Vector4 projection)
    {
        m_Shader.Use();
        m_Shader.Set(m_Projection, projection);
    }

    public void Dispose() => m_Shader.Dispose();
}
