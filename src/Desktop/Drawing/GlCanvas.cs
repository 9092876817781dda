using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Draws a stage with GL, into whatever framebuffer is bound: Begin, the stage's Draw, Flush. Only on the thread that has the GL context.
/// Pictures are painted when first seen. While the player pulls at the window they are stretched, and painted anew when its size has come to rest;
/// without a clock that happens at once.
/// </summary>
public sealed class GlCanvas(GL gl, TimeProvider? clock = null) : ICanvas, IDisposable
{
    private static readonly Box m_Screen = Box.Around(default, new(Stage.Width, Stage.Height), new(0.5f));
    private static readonly TimeSpan m_Rest = TimeSpan.FromSeconds(0.2);

    private readonly Atlas m_Atlas = new(gl);
    private readonly Batch m_Batch = new(gl);
    private readonly long m_Start = (clock ?? TimeProvider.System).GetTimestamp();
    private ReliefPainter? m_Bodies;
    private RenderTarget? m_Scene;
    private bool m_DrawsBodies;
    private readonly Stack<Box> m_Clips = [];
    private readonly Stack<float> m_Alphas = [];
    private Matrix3x2 m_Space = Matrix3x2.Identity;
    private Box m_Clip;
    private float m_Alpha;
    private long m_Resized;

    /// <summary>What the pictures are painted for: it stays the same while the window is being pulled.</summary>
    public float Scale => m_Atlas.Scale;

    public Letterbox Letterbox { get; private set; }

    /// <summary>Set before the first creature is drawn; the machine decides where nobody does.</summary>
    public bool IsRich { get; set; } = Quality.IsRich(gl);

    /// <summary>Draw calls of this frame.</summary>
    public int Calls => m_Batch.Calls;

    /// <summary>Starts a frame of so many pixels.</summary>
    public void Begin(int width, int height)
    {
        Resize(new(width, height));
        m_Atlas.Tidy();
        m_Batch.Begin(Letterbox.Projection);
        m_Clips.Clear();
        m_Alphas.Clear();
        (m_Clip, m_Alpha, m_Space) = (m_Screen, 1, Matrix3x2.Identity);

        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    public void Place(in Matrix3x2 space) => m_Space = space;

    public void Quad(Picture picture, in Box box, in Part part, Colour top, Colour bottom, Ink ink = Ink.Plain, Colour outline = default)
    {
        (top, bottom) = (Fade(top), Fade(bottom));
        var way = VertexInk.Of(ink);
        Add(picture,
        [
            new(Vector2.Transform(new(box.Left, box.Top), m_Space), new(part.Left, part.Top), top, outline, way),
            new(Vector2.Transform(new(box.Left, box.Bottom), m_Space), new(part.Left, part.Bottom), bottom, outline, way),
            new(Vector2.Transform(new(box.Right, box.Bottom), m_Space), new(part.Right, part.Bottom), bottom, outline, way),
            new(Vector2.Transform(new(box.Right, box.Top), m_Space), new(part.Right, part.Top), top, outline, way),
        ]);
    }

    public void Shape(Picture picture, ReadOnlySpan<Corner> corners, Colour colour, Ink ink = Ink.Plain)
    {
        if (corners.Length < 3)
            return;
        colour = Fade(colour);
        var way = VertexInk.Of(ink);
        Span<Vertex> shape = stackalloc Vertex[corners.Length];
        for (var i = 0; i < corners.Length; i++)
            shape[i] = new(Vector2.Transform(corners[i].At, m_Space), corners[i].OfPicture, colour, default, way);
        Add(picture, shape);
    }

    public void Body(Relief body, in Matrix4x4 world, in ReliefPose pose, in Wash wash)
    {
        if (!m_DrawsBodies)
        {
            var low = Letterbox.ToPixels(new(m_Screen.Left, m_Screen.Bottom));
            BeginBodies((int)low.X, Letterbox.Height - (int)low.Y, (int)(Stage.Width * Letterbox.Scale), (int)(Stage.Height * Letterbox.Scale));
        }
        m_Bodies!.Draw(body, world, pose, wash);
    }

    public void Scene(in Box box, Action<ICanvas> draw)
    {
        Flush();
        var (width, height) = ((int)MathF.Ceiling(box.Width * Letterbox.Scale), (int)MathF.Ceiling(box.Height * Letterbox.Scale));
        var window = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding);
        if (m_Scene?.Texture.Width != width || m_Scene.Texture.Height != height)
        {
            m_Scene?.Dispose();
            m_Scene = new(gl, width, height);
        }
        m_Scene.Use();
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        var wide = (int)(height * Stage.Width / Stage.Height);
        BeginBodies((width - wide) / 2, 0, wide, height);
        var space = m_Space;
        draw(this);
        m_Space = space;
        EndBodies();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, window);

        // What GL has drawn begins at the bottom.
        var (colour, ink) = (Fade(Colour.White), VertexInk.Of(Ink.Plain));
        Span<Vertex> picture =
        [
            new(Vector2.Transform(new(box.Left, box.Top), m_Space), new(0, 1), colour, default, ink),
            new(Vector2.Transform(new(box.Left, box.Bottom), m_Space), new(0, 0), colour, default, ink),
            new(Vector2.Transform(new(box.Right, box.Bottom), m_Space), new(1, 0), colour, default, ink),
            new(Vector2.Transform(new(box.Right, box.Top), m_Space), new(1, 1), colour, default, ink),
        ];
        m_Batch.Add(m_Scene.Texture, Cutter.Cut(picture, m_Clip, stackalloc Vertex[Cutter.RoomFor(picture.Length)]));
    }

    public void PushClip(in Box box)
    {
        m_Clips.Push(m_Clip);
        m_Clip = m_Clip.Within(box);
    }

    public void PopClip() => m_Clip = m_Clips.Pop();

    public void PushAlpha(float alpha)
    {
        m_Alphas.Push(m_Alpha);
        m_Alpha *= alpha;
    }

    public void PopAlpha() => m_Alpha = m_Alphas.Pop();

    /// <summary>Draws what has gathered: at the end of a frame, and before anything else draws with GL.</summary>
    public void Flush()
    {
        EndBodies();
        m_Batch.Flush();
    }

    public void Dispose()
    {
        m_Atlas.Dispose();
        m_Batch.Dispose();
        m_Bodies?.Dispose();
        m_Scene?.Dispose();
    }

    /// <summary>Creatures go to GL at once, so what has gathered before them must be drawn first. They see only the game's part of the window.</summary>
    private void BeginBodies(int left, int bottom, int width, int height)
    {
        m_Batch.Flush();
        m_Bodies ??= new(gl, IsRich);
        m_DrawsBodies = true;
        gl.Viewport(left, bottom, (uint)width, (uint)height);
        m_Bodies.Begin((float)(clock ?? TimeProvider.System).GetElapsedTime(m_Start).TotalSeconds);
    }

    private void EndBodies()
    {
        if (!m_DrawsBodies)
            return;
        m_DrawsBodies = false;
        m_Bodies!.End();
        gl.Viewport(0, 0, (uint)Letterbox.Width, (uint)Letterbox.Height);
    }

    private void Resize(Letterbox window)
    {
        if (window != Letterbox)
        {
            Letterbox = window;
            m_Resized = clock?.GetTimestamp() ?? 0;
        }
        var isResting = clock is null || clock.GetElapsedTime(m_Resized) >= m_Rest;
        if (Scale == 0 || Scale != window.Scale && isResting)
            m_Atlas.Clear(window.Scale);
    }

    private Colour Fade(Colour colour) => m_Alpha >= 1 ? colour : colour.WithAlpha(colour.Alpha / 255f * m_Alpha);

    /// <summary>The corners come with their places in the picture; its place in a texture is known only once it has been painted.</summary>
    private void Add(Picture picture, Span<Vertex> shape)
    {
        EndBodies();
        Vector2 low = shape[0].At, high = low;
        foreach (ref readonly var corner in shape[1..])
            (low, high) = (Vector2.Min(low, corner.At), Vector2.Max(high, corner.At));
        if (low.X >= m_Clip.Right || high.X <= m_Clip.Left || low.Y >= m_Clip.Top || high.Y <= m_Clip.Bottom)
            return;

        var texture = m_Atlas.Find(picture);
        ref readonly var whole = ref picture.Slot.Part;
        Vector2 start = new(whole.Left, whole.Top), size = new(whole.Right - whole.Left, whole.Bottom - whole.Top);
        foreach (ref var corner in shape)
            corner.OfTexture = start + corner.OfTexture * size;

        if (low.X >= m_Clip.Left && high.X <= m_Clip.Right && low.Y >= m_Clip.Bottom && high.Y <= m_Clip.Top)
            m_Batch.Add(texture, shape);
        else
            m_Batch.Add(texture, Cutter.Cut(shape, m_Clip, stackalloc Vertex[Cutter.RoomFor(shape.Length)]));
    }
}
