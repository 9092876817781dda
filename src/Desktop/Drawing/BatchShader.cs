using System.Numerics;
using Dorvane.Client.Config;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>Draws everything flat. There is one for each number of textures, since software GL pays for every texture that a shader could read.</summary>
internal sealed class BatchShader : IDisposable
{
    private const string Corners = """
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 placeInTexture;
        layout(location = 2) in vec4 fillColour;
        layout(location = 3) in vec4 outlineColour;
        layout(location = 4) in vec4 inkSwitches;
        uniform vec4 projection;
        out vec2 at;
        out vec4 fill, outline, ink;

        void main() {
            at = placeInTexture;
            fill = vec4(fillColour.rgb * fillColour.a, fillColour.a);
            outline = vec4(outlineColour.rgb * outlineColour.a, outlineColour.a);
            ink = inkSwitches;
            gl_Position = vec4(place * projection.xy + projection.zw, 0.0, 1.0);
        }
        """;

    // Colours are premultiplied, so light is simply colour without alpha, and one way of blending serves all.
    private const string Pixels = """
        in vec2 at;
        in vec4 fill, outline, ink;
        out vec4 pixel;

        void main() {
            vec4 seen = look(ink.w * 255.0);
            vec4 letter = fill * seen.r + outline * (seen.g * (1.0 - seen.r) * fill.a);
            vec4 colour = mix(seen * fill, letter, ink.x);
            float grey = dot(colour.rgb, vec3(0.3, 0.59, 0.11));
            pixel = vec4(mix(colour.rgb, vec3(grey), ink.y), colour.a * (1.0 - ink.z));
        }
        """;

    private readonly Shader m_Shader;
    private readonly int m_Projection;

    public BatchShader(GL gl, int textures)
    {
        string[] names = [.. Enumerable.Range(0, textures).Select(number => $"texture{number}")];
        var samplers = string.Concat(names.Select(name => $"uniform sampler2D {name};\n"));
        var choice = string.Concat(names.Select((name, number) => $"if (number < {number}.5) return textureLod({name}, at, 0.0);\n"));
        var look = $"vec4 look(float number) {{\n{choice} return vec4(0.0);\n}}\n";
        m_Shader = new(gl, Corners, samplers + Pixels.Replace("void main()", look + "void main()"), names);
        m_Projection = m_Shader.Find("projection");
    }

    public void Use(in Vector4 projection)
    {
        m_Shader.Use();
        m_Shader.Set(m_Projection, projection);
    }

    public void Dispose() => m_Shader.Dispose();
}
