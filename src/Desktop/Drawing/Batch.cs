using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Dorvane.Engine.Scene;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Collects the shapes of a whole screen and draws them in few calls: a shape joins an earlier draw call with the same
/// state, unless it overlaps something that was added in between.
/// </summary>
internal sealed class Batch : IDisposable
{
    /// <summary>Largest number of quads that are collected before they are drawn.</summary>
    private const int MostQuads = 16384;

    /// <summary>
    /// How many of the latest draw calls are searched for one that a shape can join. Searching more costs more than
    /// another call.
    /// </summary>
    private const int MostSearched = 24;

    private readonly GL m_Gl;
    private readonly Mesh<Vertex> m_Mesh;
    private readonly BatchShader m_Shader;
    private readonly uint m_Sharp;
    private readonly Vertex[] m_Vertices = new Vertex[MostQuads * 4];
    private readonly ushort[] m_DrawCallOf = new ushort[MostQuads];
    private readonly List<DrawCall> m_DrawCalls = [];
    private Vector4 m_Projection;
    private int m_QuadCount;

    public Batch(GL gl)
    {
        m_Gl = gl;
        var indices = new ushort[MostQuads * 6];
        ReadOnlySpan<int> triangles = [0, 1, 2, 0, 2, 3];
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / 6 * 4 + triangles[i % 6]);

        m_Mesh = new(gl, MostQuads * 8, indices, new(2), new(2), new(4, VertexAttribPointerType.UnsignedByte));
        m_Shader = new(gl);
        m_Sharp = gl.GenSampler();
        gl.SamplerParameter(m_Sharp, SamplerParameterI.MinFilter, (int)GLEnum.Nearest);
        gl.SamplerParameter(m_Sharp, SamplerParameterI.MagFilter, (int)GLEnum.Nearest);
        gl.SamplerParameter(m_Sharp, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(m_Sharp, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
    }

    /// <summary>Number of draw calls since Begin.</summary>
    public int Calls { get; private set; }

    public void Begin(in Vector4 projection)
    {
        m_Projection = projection;
        Calls = 0;
        m_QuadCount = 0;
        m_DrawCalls.Clear();
    }

    /// <summary>Adds a convex shape as a fan of quads. The last quad may be a triangle.</summary>
    public void Add(in DrawState state, ReadOnlySpan<Vertex> shape)
    {
        if (shape.Length < 3)
            return;
        if (m_QuadCount + shape.Length / 2 > MostQuads || m_DrawCalls.Count == ushort.MaxValue)
            Flush();
        if (state.IsSolid && FillsScreen(shape))
        {
            // The shape hides everything that was added before, so that needn't be drawn.
            m_QuadCount = 0;
            m_DrawCalls.Clear();
        }
        var number = Find(state, Cells(shape));
        for (var i = 1; i + 1 < shape.Length; i += 2)
        {
            var quad = m_Vertices.AsSpan(m_QuadCount * 4, 4);
            quad[0] = shape[0];
            quad[1] = shape[i];
            quad[2] = shape[i + 1];
            quad[3] = shape[Math.Min(i + 2, shape.Length - 1)];
            m_DrawCallOf[m_QuadCount++] = (ushort)number;
            CollectionsMarshal.AsSpan(m_DrawCalls)[number].Quads++;
        }
    }

    public void Flush()
    {
        if (m_QuadCount == 0)
            return;
        var calls = CollectionsMarshal.AsSpan(m_DrawCalls);
        var next = 0;
        foreach (ref var call in calls)
        {
            call.Next = next;
            next = next + call.Quads;
        }
        var sorted = m_Mesh.Open(m_QuadCount * 4);
        for (var i = 0; i < m_QuadCount; i++)
            m_Vertices.AsSpan(i * 4, 4).CopyTo(sorted[(calls[m_DrawCallOf[i]].Next++ * 4)..]);
        m_Mesh.Close();

        m_Shader.Use(m_Projection);
        foreach (ref readonly var call in calls)
        {
            call.State.Texture.Bind(0);
            m_Gl.BindSampler(0, call.State.IsSharp ? m_Sharp : 0);
            if (call.State.IsSolid)
                m_Gl.Disable(EnableCap.Blend);
            m_Mesh.Draw(call.Next - call.Quads, call.Quads);
            if (call.State.IsSolid)
                m_Gl.Enable(EnableCap.Blend);
        }
        m_Gl.BindSampler(0, 0);
        Calls += calls.Length;
        m_QuadCount = 0;
        m_DrawCalls.Clear();
    }

    public void Dispose()
    {
        m_Mesh.Dispose();
        m_Shader.Dispose();
        m_Gl.DeleteSampler(m_Sharp);
    }

    /// <summary>Returns the index of the draw call that a shape can join, or adds a new one.</summary>
    /// <param name="cells">The cells of the screen that the shape may touch, see <see cref="Cells"/>.</param>
    private int Find(in DrawState state, Vector512<short> cells)
    {
        var calls = CollectionsMarshal.AsSpan(m_DrawCalls);
        for (var i = calls.Length - 1; i >= 0 && i >= calls.Length - MostSearched; i--)
        {
            ref var call = ref calls[i];
            if (call.State == state)
            {
                call.Cells |= cells;
                return i;
            }
            if ((call.Cells & cells) != Vector512<short>.Zero)
                break;
        }
        m_DrawCalls.Add(new() { State = state, Cells = cells });
        return m_DrawCalls.Count - 1;
    }

    /// <summary>
    /// Whether a shape covers the whole screen. Shapes are already clipped to the screen, so it is enough to compare
    /// areas.
    /// </summary>
    private static bool FillsScreen(ReadOnlySpan<Vertex> shape)
    {
        var area = 0f;
        for (var i = 1; i + 1 < shape.Length; i++)
        {
            var one = shape[i].At - shape[0].At;
            var other = shape[i + 1].At - shape[0].At;
            area += Math.Abs(one.X * other.Y - one.Y * other.X) / 2;
        }
        return area > Stage.Width * Stage.Height - 1;
    }

    /// <summary>
    /// Returns which cells of a 16 x 32 grid over the screen a shape may touch: a number for each row, with a bit for
    /// each column.
    /// </summary>
    private static Vector512<short> Cells(ReadOnlySpan<Vertex> shape)
    {
        Vector2 low = shape[0].At,
            high = low;
        foreach (ref readonly var corner in shape[1..])
            (low, high) = (Vector2.Min(low, corner.At), Vector2.Max(high, corner.At));
        static int Cell(float at, float size, int count) => Math.Clamp((int)((at / size + 0.5f) * count), 0, count - 1);
        int left = Cell(low.X, Stage.Width, 16),
            right = Cell(high.X, Stage.Width, 16),
            bottom = Cell(low.Y, Stage.Height, 32),
            top = Cell(high.Y, Stage.Height, 32);
        var columns = Vector512.Create((short)((2 << right) - (1 << left)));
        return columns
            & Vector512.GreaterThan(Vector512<short>.Indices, Vector512.Create((short)(bottom - 1)))
            & Vector512.LessThan(Vector512<short>.Indices, Vector512.Create((short)(top + 1)));
    }

    /// <summary>The shapes that are drawn with one call.</summary>
    private struct DrawCall
    {
        public DrawState State;
        public Vector512<short> Cells;
        public int Quads;
        public int Next;
    }
}

/// <summary>The state that all shapes of one draw call share.</summary>
/// <param name="IsSharp">Each texture pixel covers exactly one screen pixel, so the texture needs no filtering. That
/// halves the drawing time.</param>
/// <param name="IsSolid">The shape is fully opaque, so it is drawn without blending.</param>
internal readonly record struct DrawState(Texture Texture, bool IsSharp, bool IsSolid);
