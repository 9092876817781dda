using System.Numerics;
using Dorvane.Client.Config;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Collects the shapes of a whole screen and draws them in few calls. Software GL pays at each pixel for every texture that a shader could read, so what
/// covers much is drawn before another texture joins.
/// </summary>
internal sealed class Batch : IDisposable
{
    /// <summary>16-bit indices reach no further.</summary>
    private const int MostQuads = 16384;

    private const int MostTextures = 4;

    /// <summary>In square units: below this, a call of its own costs more than it saves.</summary>
    private const float Much = 60_000;

    private readonly Mesh<Vertex> m_Mesh;
    private readonly BatchShader[] m_Shaders;
    private readonly Vertex[] m_Vertices = new Vertex[MostQuads * 4];
    private readonly Texture[] m_Textures = new Texture[MostTextures];
    private Vector4 m_Projection;
    private int m_TextureCount;
    private int m_QuadCount;
    private float m_Area;

    public Batch(GL gl)
    {
        var indices = new ushort[MostQuads * 6];
        ReadOnlySpan<int> triangles = [0, 1, 2, 0, 2, 3];
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / 6 * 4 + triangles[i % 6]);

        var colour = new VertexPart(4, VertexAttribPointerType.UnsignedByte);
        m_Mesh = new(gl, MostQuads * 8, indices, new(2), new(2), colour, colour, colour);
        m_Shaders = [.. Enumerable.Range(1, MostTextures).Select(textures => new BatchShader(gl, textures))];
    }

    /// <summary>Draw calls since Begin.</summary>
    public int Calls { get; private set; }

    public void Begin(in Vector4 projection)
    {
        m_Projection = projection;
        (Calls, m_TextureCount, m_QuadCount, m_Area) = (0, 0, 0, 0);
    }

    /// <summary>Adds a convex shape, as a fan of quads; the last may be a triangle.</summary>
    public void Add(Texture texture, ReadOnlySpan<Vertex> shape)
    {
        for (var i = 1; i + 1 < shape.Length; i += 2)
        {
            if (m_QuadCount == MostQuads)
                Flush();
            var ink = shape[0].Ink with { Texture = Number(texture) };
            var quad = m_Vertices.AsSpan(m_QuadCount++ * 4, 4);
            quad[0] = shape[0] with { Ink = ink };
            quad[1] = shape[i] with { Ink = ink };
            quad[2] = shape[i + 1] with { Ink = ink };
            quad[3] = shape[Math.Min(i + 2, shape.Length - 1)] with { Ink = ink };

            var (across, down) = (quad[2].At - quad[0].At, quad[3].At - quad[1].At);
            m_Area += Math.Abs(across.X * down.Y - across.Y * down.X) / 2;
        }
    }

    public void Flush()
    {
        if (m_QuadCount == 0)
            return;
        m_Shaders[m_TextureCount - 1].Use(m_Projection);
        for (var i = 0; i < m_TextureCount; i++)
            m_Textures[i].Bind(i);
        m_Mesh.Draw(m_Vertices.AsSpan(0, m_QuadCount * 4), m_QuadCount * 6);
        Calls++;
        (m_TextureCount, m_QuadCount, m_Area) = (0, 0, 0);
    }

    public void Dispose()
    {
        m_Mesh.Dispose();
        foreach (var shader in m_Shaders)
            shader.Dispose();
    }

    private byte Number(Texture texture)
    {
        for (var i = 0; i < m_TextureCount; i++)
            if (m_Textures[i] == texture)
                return (byte)i;

        if (m_TextureCount == MostTextures || m_Area > Much)
            Flush();
        m_Textures[m_TextureCount] = texture;
        return (byte)m_TextureCount++;
    }
}
