using System.Numerics;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Draws the flat shapes of a <see cref="Batch"/>. Software GL pays for each operation at each pixel, so there is only
/// one: texture times colour. Whatever else a picture needs is done once, before it is uploaded. Nothing is drawn in
/// perspective. The colour could be declared "flat", but isn't: Mesa draws two triangles as one rectangle, which is
/// faster, only if no input is flat.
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
