/*
 * Uploads one creature's mesh and its colour and normal textures once, then draws them as often as
 * needed. The constructor fills all buffers and textures, so an instance is ready as soon as it
 * exists. For each drawing, call Bind first and then Draw, which relies on the vertex array and
 * textures that Bind left bound. All of it, Dispose included, needs the GL context to be current
 * on the calling thread.
 */
using Dorvane.Engine.Drawing;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>A creature's mesh and textures on the graphics card.</summary>
internal sealed unsafe class ReliefOnCard : IDisposable
{
    private readonly GL m_Gl;
    /// <summary>
    /// Still needed after the upload: Draw asks it where to start in the index buffer and how many
    /// indices to use.
    /// </summary>
    private readonly ReliefMesh m_Mesh;
    private readonly uint m_Layout;
    private readonly uint m_Corners;
    private readonly uint m_Indices;
    private readonly uint m_Colours;
    private readonly uint m_Normals;

    /// <summary>
    /// Uploads a creature. Unless <paramref name="isRich"/> is set, it gets the coarse mesh and goes without the
    /// largest mipmap level, which saves three quarters of the memory.
    /// </summary>
    public ReliefOnCard(GL gl, Relief relief, bool isRich)
    {
        m_Gl = gl;
        m_Mesh = isRich ? relief.Fine : relief.Coarse;
        m_Layout = gl.GenVertexArray();
        m_Corners = gl.GenBuffer();
        m_Indices = gl.GenBuffer();
        // The vertex array must be bound before the index buffer and the attributes are set,
        // because it records both. That is why Bind needn't bind either buffer again.
        gl.BindVertexArray(m_Layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_Corners);
        gl.BufferData<ReliefCorner>(BufferTargetARB.ArrayBuffer, m_Mesh.Corners, BufferUsageARB.StaticDraw);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, m_Indices);
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, m_Mesh.Indices, BufferUsageARB.StaticDraw);
        DescribeCorners();

        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        // With one level skipped, the second largest is uploaded as GL's level 0: of 512, 256 and
        // 128 pixels, 256 becomes level 0 and 128 level 1.
        var skippedLevels = isRich ? 0 : 1;
        m_Colours = Upload(
            relief.Colours.Skip(skippedLevels), InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, isRich
        );
        m_Normals = Upload(
            relief.Normals.Skip(skippedLevels), InternalFormat.RG16f, PixelFormat.RG, PixelType.HalfFloat, isRich
        );
        // This setting belongs to the whole context, so it goes back to GL's default for other
        // uploads.
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        relief.Forget();
    }

    public void Bind()
    {
        m_Gl.ActiveTexture(TextureUnit.Texture1);
        m_Gl.BindTexture(TextureTarget.Texture2D, m_Normals);
        // Unit 0 comes last so that it stays the active one.
        m_Gl.ActiveTexture(TextureUnit.Texture0);
        m_Gl.BindTexture(TextureTarget.Texture2D, m_Colours);
        m_Gl.BindVertexArray(m_Layout);
    }

    public void Draw(bool nearIsPlus, bool nearIsHead)
    {
        var firstIndex = m_Mesh.From(nearIsPlus, nearIsHead);
        // GL wants the offset in bytes, not in indices: index 300 starts at byte 600.
        var offset = (void*)(firstIndex * sizeof(ushort));
        m_Gl.DrawElements(PrimitiveType.Triangles, (uint)m_Mesh.Count, DrawElementsType.UnsignedShort, offset);
    }

    public void Dispose()
    {
        m_Gl.DeleteVertexArray(m_Layout);
        m_Gl.DeleteBuffer(m_Corners);
        m_Gl.DeleteBuffer(m_Indices);
        m_Gl.DeleteTexture(m_Colours);
        m_Gl.DeleteTexture(m_Normals);
    }

    /// <summary>Tells GL how the values of a <see cref="ReliefCorner"/> are laid out in memory.</summary>
    private void DescribeCorners()
    {
        // The position, the point of the picture, and the last three values together.
        ReadOnlySpan<int> counts = [3, 2, 3];
        var size = (uint)sizeof(ReliefCorner);
        var offset = 0;
        for (var i = 0; i < counts.Length; i++)
        {
            m_Gl.EnableVertexAttribArray((uint)i);
            // GL takes the data from the buffer bound to ArrayBuffer at this moment, so m_Corners
            // must still be bound. The offsets are 0, 12 and 20 bytes.
            m_Gl.VertexAttribPointer((uint)i, counts[i], VertexAttribPointerType.Float, false, size, (void*)offset);
            offset += counts[i] * sizeof(float);
        }
    }

    /// <param name="levels">The texture's mipmap levels, the largest first.</param>
    private uint Upload<T>(
        IEnumerable<ReliefPicture<T>> levels,
        InternalFormat storedFormat,
        PixelFormat format,
        PixelType type,
        bool isRich
    )
        where T : unmanaged
    {
        var texture = m_Gl.GenTexture();
        m_Gl.BindTexture(TextureTarget.Texture2D, texture);
        var count = 0;
        foreach (var level in levels)
        {
            m_Gl.TexImage2D<T>(
                TextureTarget.Texture2D,
                count,
                storedFormat,
                (uint)level.Width,
                (uint)level.Height,
                border: 0,
                format,
                type,
                level.Values
            );
            count++;
        }

        Set(TextureParameterName.TextureMinFilter, isRich ? GLEnum.LinearMipmapLinear : GLEnum.LinearMipmapNearest);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        // Without this limit, GL expects levels down to 1 x 1 and treats a shorter chain as
        // incomplete. Three levels give a limit of 2.
        m_Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, count - 1);
        return texture;

        void Set(TextureParameterName name, GLEnum value) =>
            m_Gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
    }
}
