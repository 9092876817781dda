using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>A vertex attribute. Bytes are normalised: the shader reads them as 0 to 1.</summary>
internal readonly record struct VertexPart(int Count, VertexAttribPointerType Type = VertexAttribPointerType.Float)
{
    public int Size => Type == VertexAttribPointerType.UnsignedByte ? Count : Count * sizeof(float);
}

/// <summary>
/// A buffer for quads whose vertices are written again in every frame, with a constant index buffer that makes
/// triangles of them.
/// </summary>
internal sealed unsafe class Mesh<T> : IDisposable
    where T : unmanaged
{
    /// <summary>
    /// Quads in each part of a draw call. Software GL processes at most 4 KB of transformed vertices at once, and
    /// splits longer parts even inside a quad; its two triangles then take longer to draw than one rectangle.
    /// </summary>
    private const int QuadsPerPiece = 20;

    private readonly GL m_Gl;
    private readonly uint m_Layout;
    private readonly uint m_Vertices;
    private readonly uint m_Indices;
    private readonly int m_Capacity;

    /// <summary>Where the vertices that were written last begin and end in the buffer.</summary>
    private int m_Start;
    private int m_End;

    /// <param name="room">How many vertices the buffer can hold.</param>
    public Mesh(GL gl, int room, ReadOnlySpan<ushort> indices, params ReadOnlySpan<VertexPart> parts)
    {
        m_Gl = gl;
        m_Capacity = room;
        m_Layout = gl.GenVertexArray();
        m_Vertices = gl.GenBuffer();
        m_Indices = gl.GenBuffer();
        gl.BindVertexArray(m_Layout);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, m_Indices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
        RequestBuffer();

        var offset = 0;
        for (var i = 0; i < parts.Length; i++)
        {
            var (count, type) = parts[i];
            var isNormalised = type == VertexAttribPointerType.UnsignedByte;
            gl.EnableVertexAttribArray((uint)i);
            gl.VertexAttribPointer((uint)i, count, type, isNormalised, (uint)sizeof(T), (void*)offset);
            offset += parts[i].Size;
        }
    }

    /// <summary>
    /// Returns the memory for the next vertices. Write it once, from start to end, and then call Close.
    /// </summary>
    public Span<T> Open(int vertices)
    {
        m_Gl.BindVertexArray(m_Layout);
        m_Gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_Vertices);
        m_Start = m_End;
        if (m_Start + vertices > m_Capacity)
        {
            RequestBuffer();
            m_Start = 0;
        }

        // Maps the memory without waiting: the graphics card may still be reading the earlier vertices, but this part
        // of the buffer hasn't been used yet.
        const MapBufferAccessMask access =
            MapBufferAccessMask.WriteBit
            | MapBufferAccessMask.UnsynchronizedBit
            | MapBufferAccessMask.InvalidateRangeBit;
        var start = m_Start * sizeof(T);
        var length = (nuint)(vertices * sizeof(T));
        var memory = m_Gl.MapBufferRange(BufferTargetARB.ArrayBuffer, start, length, access);
        m_End = m_Start + vertices;
        return new(memory, vertices);
    }

    public void Close() => m_Gl.UnmapBuffer(BufferTargetARB.ArrayBuffer);

    /// <summary>Draws some of the quads that were written last, in one call.</summary>
    public void Draw(int firstQuad, int quads)
    {
        const int verticesPerQuad = 4;
        const int indicesPerQuad = 6;
        var pieces = (quads + QuadsPerPiece - 1) / QuadsPerPiece;
        uint* counts = stackalloc uint[pieces];
        void** indices = stackalloc void*[pieces];
        int* firstVertices = stackalloc int[pieces];

        // All pieces use the same indices, from the first one on; GL adds the piece's first vertex to each.
        for (var i = 0; i < pieces; i++)
        {
            var quadsBefore = i * QuadsPerPiece;
            counts[i] = (uint)Math.Min(QuadsPerPiece, quads - quadsBefore) * indicesPerQuad;
            indices[i] = null;
            firstVertices[i] = m_Start + (firstQuad + quadsBefore) * verticesPerQuad;
        }
        m_Gl.MultiDrawElementsBaseVertex(
            PrimitiveType.Triangles, counts, DrawElementsType.UnsignedShort, indices, (uint)pieces, firstVertices
        );
    }

    public void Dispose()
    {
        m_Gl.DeleteVertexArray(m_Layout);
        m_Gl.DeleteBuffer(m_Vertices);
        m_Gl.DeleteBuffer(m_Indices);
    }

    /// <summary>Requests a new, empty buffer. GL keeps the old one for as long as the graphics card reads it.</summary>
    private void RequestBuffer()
    {
        m_Gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_Vertices);
        m_Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(m_Capacity * sizeof(T)), null, BufferUsageARB.StreamDraw);
    }
}
