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
    private readonly uint m_SharpSampler;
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
        {
            var quad = i / 6;
            indices[i] = (ushort)(quad * 4 + triangles[i % 6]);
        }

        // The buffer has room for the vertices of two full batches.
        const int room = 2 * MostQuads * 4;
        // The parts of a Vertex, in its order.
        var position = new VertexPart(2);
        var positionInTexture = new VertexPart(2);
        var colour = new VertexPart(4, VertexAttribPointerType.UnsignedByte);
        m_Mesh = new(gl, room, indices, position, positionInTexture, colour);
        m_Shader = new(gl);
        m_SharpSampler = gl.GenSampler();
        gl.SamplerParameter(m_SharpSampler, SamplerParameterI.MinFilter, (int)GLEnum.Nearest);
        gl.SamplerParameter(m_SharpSampler, SamplerParameterI.MagFilter, (int)GLEnum.Nearest);
        gl.SamplerParameter(m_SharpSampler, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(m_SharpSampler, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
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
        var mostNewQuads = shape.Length / 2;
        if (m_QuadCount + mostNewQuads > MostQuads || m_DrawCalls.Count == ushort.MaxValue)
            Flush();
        if (state.IsSolid && FillsScreen(shape))
        {
            // The shape hides everything that was added before, so that needn't be drawn.
            m_QuadCount = 0;
            m_DrawCalls.Clear();
        }

        // They tell which earlier draw calls the shape may overlap.
        var cells = Cells(shape);
        var callIndex = FindOrAdd(state, cells);
        ref var call = ref CollectionsMarshal.AsSpan(m_DrawCalls)[callIndex];
        for (var i = 1; i + 1 < shape.Length; i += 2)
        {
            var quad = m_Vertices.AsSpan(m_QuadCount * 4, 4);
            quad[0] = shape[0];
            quad[1] = shape[i];
            quad[2] = shape[i + 1];
            // In a triangle, the last two corners are the same.
            quad[3] = shape[Math.Min(i + 2, shape.Length - 1)];
            m_DrawCallOf[m_QuadCount] = (ushort)callIndex;
            m_QuadCount++;
            call.Quads++;
        }
    }

    public void Flush()
    {
        if (m_QuadCount == 0)
            return;
        var calls = CollectionsMarshal.AsSpan(m_DrawCalls);
        Upload(calls);
        m_Shader.Use(m_Projection);
        foreach (ref readonly var call in calls)
            Draw(call);
        m_Gl.BindSampler(0, 0);
        Calls += calls.Length;
        m_QuadCount = 0;
        m_DrawCalls.Clear();
    }

    public void Dispose()
    {
        m_Mesh.Dispose();
        m_Shader.Dispose();
        m_Gl.DeleteSampler(m_SharpSampler);
    }

    /// <summary>Copies the collected quads to the graphics card, those of each draw call together.</summary>
    private void Upload(Span<DrawCall> calls)
    {
        // Reserves a range for each call's quads, one after the other.
        var next = 0;
        foreach (ref var call in calls)
        {
            call.Next = next;
            next += call.Quads;
        }

        // Copies each quad to the next free place in the range of its call.
        var sorted = m_Mesh.Open(m_QuadCount * 4);
        for (var i = 0; i < m_QuadCount; i++)
        {
            ref var call = ref calls[m_DrawCallOf[i]];
            var quad = m_Vertices.AsSpan(i * 4, 4);
            quad.CopyTo(sorted.Slice(call.Next * 4, 4));
            call.Next++;
        }
        m_Mesh.Close();
    }

    private void Draw(in DrawCall call)
    {
        call.State.Texture.Bind(0);
        // Without a sampler, the texture's own smooth filter is used.
        m_Gl.BindSampler(0, call.State.IsSharp ? m_SharpSampler : 0);
        if (call.State.IsSolid)
            m_Gl.Disable(EnableCap.Blend);
        // After the upload, Next is the end of the call's quads.
        var end = call.Next;
        var first = end - call.Quads;
        m_Mesh.Draw(first, call.Quads);
        if (call.State.IsSolid)
            m_Gl.Enable(EnableCap.Blend);
    }

    /// <summary>Returns the index of the draw call that a shape can join, or adds a new one.</summary>
    /// <param name="cells">The cells of the screen that the shape may touch, see <see cref="Cells"/>.</param>
    private int FindOrAdd(in DrawState state, Vector512<short> cells)
    {
        var calls = CollectionsMarshal.AsSpan(m_DrawCalls);
        var earliest = Math.Max(0, calls.Length - MostSearched);
        for (var i = calls.Length - 1; i >= earliest; i--)
        {
            ref var call = ref calls[i];
            if (call.State == state)
            {
                call.Cells |= cells;
                return i;
            }
            // The shape may overlap this call's shapes, so it must be drawn after them.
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
        const float tolerance = 1;
        var area = 0f;
        for (var i = 1; i + 1 < shape.Length; i++)
        {
            // Adds the triangle of the first corner and these two.
            var a = shape[i].At - shape[0].At;
            var b = shape[i + 1].At - shape[0].At;
            area += Math.Abs(a.X * b.Y - a.Y * b.X) / 2;
        }
        return area > Stage.Width * Stage.Height - tolerance;
    }

    /// <summary>
    /// Returns which cells of a 16 x 32 grid over the screen a shape may touch: a number for each row, with a bit for
    /// each column.
    /// </summary>
    private static Vector512<short> Cells(ReadOnlySpan<Vertex> shape)
    {
        var bounds = Vertex.BoundsOf(shape);
        var left = Cell(bounds.Left, Stage.Width, count: 16);
        var right = Cell(bounds.Right, Stage.Width, count: 16);
        var bottom = Cell(bounds.Bottom, Stage.Height, count: 32);
        var top = Cell(bounds.Top, Stage.Height, count: 32);

        // The number for each row of the shape. It has the bits from left to right.
        var bitsUpToRight = (2 << right) - 1;
        var bitsBeforeLeft = (1 << left) - 1;
        var bitsOfRow = (short)(bitsUpToRight - bitsBeforeLeft);

        // Compares all 32 rows at once. The results are masks, which make the rows outside the shape 0.
        var row = Vector512<short>.Indices;
        var rowBelow = Vector512.Create((short)(bottom - 1));
        var rowAbove = Vector512.Create((short)(top + 1));
        var isFromBottom = Vector512.GreaterThan(row, rowBelow);
        var isUpToTop = Vector512.LessThan(row, rowAbove);
        return Vector512.Create(bitsOfRow) & isFromBottom & isUpToTop;

        static int Cell(float position, float size, int count)
        {
            // Positions are measured from the screen's middle, cells from its left or lower edge.
            var fraction = position / size + 0.5f;
            var cell = (int)(fraction * count);
            return Math.Clamp(cell, 0, count - 1);
        }
    }

    /// <summary>The shapes that are drawn with one call.</summary>
    private struct DrawCall
    {
        public DrawState State;

        /// <summary>The cells of the screen that the shapes may touch, see <see cref="Batch.Cells"/>.</summary>
        public Vector512<short> Cells;

        /// <summary>Number of quads.</summary>
        public int Quads;

        /// <summary>While the quads are uploaded: the index of the next one. After that, the end of them all.</summary>
        public int Next;
    }
}

/// <summary>The state that all shapes of one draw call share.</summary>
/// <param name="IsSharp">Each texture pixel covers exactly one screen pixel, so the texture needs no filtering. That
/// halves the drawing time.</param>
/// <param name="IsSolid">The shape is fully opaque, so it is drawn without blending.</param>
internal readonly record struct DrawState(Texture Texture, bool IsSharp, bool IsSolid);
