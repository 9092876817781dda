using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Draws a stage with GL into the bound framebuffer: call Begin, the stage's Draw, then Flush. Use it only on the
/// thread that has the GL context. Pictures are painted when they are first seen; if there are many, some appear a
/// frame or two later. While the player resizes the window, the pictures are stretched; they are painted again once its
/// size hasn't changed for a moment. Without a clock, all of that happens immediately.
/// </summary>
public sealed class GlCanvas(GL gl, TimeProvider? clock = null) : ICanvas, IDisposable
{
    private static readonly Box m_Screen = Box.Around(default, new(Stage.Width, Stage.Height), new(0.5f));
    private static readonly TimeSpan m_Rest = TimeSpan.FromSeconds(0.2);

    private readonly Atlas m_Atlas = new(gl, isPatient: clock is not null);
    private readonly Batch m_Batch = new(gl);
    private readonly long m_Start = clock?.GetTimestamp() ?? 0;
    private ReliefPainter? m_Bodies;
    private RenderTarget? m_Scene;
    private bool m_DrawsBodies;
    private readonly Stack<Box> m_Clips = [];
    private readonly Stack<float> m_Alphas = [];
    private Matrix3x2 m_Space = Matrix3x2.Identity;
    private Box m_Clip;
    private float m_Alpha;
    private long m_Resized;

    /// <summary>
    /// Pixels per unit that pictures are painted with. Doesn't change while the player is resizing the window.
    /// </summary>
    public float Scale => m_Atlas.Scale;

    public Letterbox Letterbox { get; private set; }

    /// <summary>
    /// Whether creatures are drawn with all effects. By default this depends on the graphics card. Changes have no
    /// effect once a creature has been drawn.
    /// </summary>
    public bool IsRich { get; set; } = Quality.IsRich(gl);

    /// <summary>Number of draw calls in this frame, not counting those for creatures.</summary>
    public int Calls => m_Batch.Calls;

    /// <summary>Starts a frame. The size is in pixels.</summary>
    public void Begin(int width, int height)
    {
        Resize(new(width, height));
        m_Atlas.Tidy();
        m_Batch.Begin(Letterbox.Projection);
        m_Clips.Clear();
        m_Alphas.Clear();
        m_Clip = m_Screen;
        m_Alpha = 1;
        m_Space = Matrix3x2.Identity;

        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    public int Age => m_Atlas.Age;

    public bool Has(Picture letter, Colour top, Colour bottom, Ink ink, Colour outline) =>
        m_Atlas.Find(letter, Dye.Of(ink, top, bottom, outline), out _) is not null;

    public void Place(in Matrix3x2 space) => m_Space = space;

    public void Quad(
        Picture picture,
        in Box box,
        in Part part,
        Colour top,
        Colour bottom,
        Ink ink = Ink.Plain,
        Colour outline = default
    )
    {
        if (IsUnseen(box.Through(m_Space)))
            return;
        if (m_Atlas.Find(picture, Dye.Of(ink, top, bottom, outline), out var whole) is not { } texture)
            return;
        Part seen = new(
            whole.Left + part.Left * (whole.Right - whole.Left),
            whole.Top + part.Top * (whole.Bottom - whole.Top),
            whole.Left + part.Right * (whole.Right - whole.Left),
            whole.Top + part.Bottom * (whole.Bottom - whole.Top)
        );
        var colour = Fill(top, ink);
        Add(
            new(texture, IsSharp(texture, seen, box), texture.IsSolid && colour.Alpha == byte.MaxValue),
            [
                new(Vector2.Transform(new(box.Left, box.Top), m_Space), new(seen.Left, seen.Top), colour),
                new(Vector2.Transform(new(box.Left, box.Bottom), m_Space), new(seen.Left, seen.Bottom), colour),
                new(Vector2.Transform(new(box.Right, box.Bottom), m_Space), new(seen.Right, seen.Bottom), colour),
                new(Vector2.Transform(new(box.Right, box.Top), m_Space), new(seen.Right, seen.Top), colour),
            ]
        );
    }

    public void Shape(Picture picture, ReadOnlySpan<Corner> corners, Colour colour, Ink ink = Ink.Plain)
    {
        if (
            corners.Length < 3
            || m_Atlas.Find(picture, Dye.Of(ink, colour, colour, default), out var whole) is not { } texture
        )
            return;
        Vector2 start = new(whole.Left, whole.Top),
            size = new(whole.Right - whole.Left, whole.Bottom - whole.Top);
        colour = Fill(colour, ink);
        Span<Vertex> shape = stackalloc Vertex[corners.Length];
        for (var i = 0; i < corners.Length; i++)
            shape[i] = new(Vector2.Transform(corners[i].At, m_Space), start + corners[i].OfPicture * size, colour);
        Add(new(texture, IsSharp: false, texture.IsSolid && colour.Alpha == byte.MaxValue), shape);
    }

    public void Body(Relief body, in Matrix4x4 world, in ReliefPose pose, in Wash wash)
    {
        if (!m_DrawsBodies)
        {
            var low = Letterbox.ToPixels(new(m_Screen.Left, m_Screen.Bottom));
            BeginBodies(
                (int)low.X,
                Letterbox.Height - (int)low.Y,
                (int)(Stage.Width * Letterbox.Scale),
                (int)(Stage.Height * Letterbox.Scale)
            );
        }
        m_Bodies!.Draw(body, world, pose, wash);
    }

    public void Scene(in Box box, Action<ICanvas> draw)
    {
        Flush();
        var width = (int)MathF.Ceiling(box.Width * Letterbox.Scale);
        var height = (int)MathF.Ceiling(box.Height * Letterbox.Scale);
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

        // GL stores the lowest row first, so the texture is drawn upside down.
        var colour = Fill(Colour.White, Ink.Plain);
        Add(
            new(m_Scene.Texture, IsSharp: false, IsSolid: false),
            [
                new(Vector2.Transform(new(box.Left, box.Top), m_Space), new(0, 1), colour),
                new(Vector2.Transform(new(box.Left, box.Bottom), m_Space), new(0, 0), colour),
                new(Vector2.Transform(new(box.Right, box.Bottom), m_Space), new(1, 0), colour),
                new(Vector2.Transform(new(box.Right, box.Top), m_Space), new(1, 1), colour),
            ]
        );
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

    /// <summary>
    /// Draws all collected shapes. Call it at the end of a frame, and before anything else draws with GL.
    /// </summary>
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

    /// <summary>
    /// Prepares GL for drawing creatures into this part of the framebuffer. They are drawn immediately, so the shapes
    /// collected before them must be drawn first.
    /// </summary>
    private void BeginBodies(int left, int bottom, int width, int height)
    {
        m_Batch.Flush();
        m_Bodies ??= new(gl, IsRich);
        m_DrawsBodies = true;
        gl.Viewport(left, bottom, (uint)width, (uint)height);
        m_Bodies.Begin((float)(clock?.GetElapsedTime(m_Start).TotalSeconds ?? 0));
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
            m_Atlas.Scale = window.Scale;
    }

    /// <summary>
    /// Returns the colour that the picture is multiplied by. With <see cref="Ink.Light"/> its alpha is 0, so that the
    /// same blend function adds the picture to the screen and needn't be changed.
    /// </summary>
    private Colour Fill(Colour colour, Ink ink)
    {
        var alpha = colour.Alpha * m_Alpha;
        if ((ink & Ink.Letter) != 0)
            colour = Colour.White;
        else if ((ink & Ink.Grey) != 0)
            colour = Dye.Grey(colour);
        if (alpha >= byte.MaxValue && (ink & Ink.Light) == 0)
            return colour;
        byte Part(byte part) => (byte)(part * alpha / byte.MaxValue + 0.5f);
        return new(
            Part(colour.Red),
            Part(colour.Green),
            Part(colour.Blue),
            (ink & Ink.Light) != 0 ? (byte)0 : Part(byte.MaxValue)
        );
    }

    /// <summary>
    /// Whether each pixel of the texture's part covers exactly one screen pixel. In a direction in which the part has
    /// no size, a single row or column is stretched, which counts as sharp, too.
    /// </summary>
    private bool IsSharp(Texture texture, in Part part, in Box box)
    {
        if (m_Space.M12 != 0 || m_Space.M21 != 0)
            return false;
        static bool Fits(float from, float to, float start, float end)
        {
            const float nearly = 1 / 64f;
            var away = from - start;
            return start == end
                || Math.Abs(to - from - end + start) < nearly && Math.Abs(away - MathF.Round(away)) < nearly;
        }
        var from = Letterbox.ToPixels(Vector2.Transform(new(box.Left, box.Top), m_Space));
        var to = Letterbox.ToPixels(Vector2.Transform(new(box.Right, box.Bottom), m_Space));
        return Fits(from.X, to.X, part.Left * texture.Width, part.Right * texture.Width)
            && Fits(from.Y, to.Y, part.Top * texture.Height, part.Bottom * texture.Height);
    }

    private bool IsUnseen(in Box box) =>
        box.Left >= m_Clip.Right || box.Right <= m_Clip.Left || box.Bottom >= m_Clip.Top || box.Top <= m_Clip.Bottom;

    private void Add(in DrawState look, ReadOnlySpan<Vertex> shape)
    {
        EndBodies();
        Vector2 low = shape[0].At,
            high = low;
        foreach (ref readonly var corner in shape[1..])
            (low, high) = (Vector2.Min(low, corner.At), Vector2.Max(high, corner.At));
        if (IsUnseen(new(low.X, low.Y, high.X, high.Y)))
            return;
        if (low.X >= m_Clip.Left && high.X <= m_Clip.Right && low.Y >= m_Clip.Bottom && high.Y <= m_Clip.Top)
            m_Batch.Add(look, shape);
        else
            m_Batch.Add(look, Cutter.Cut(shape, m_Clip, stackalloc Vertex[Cutter.RoomFor(shape.Length)]));
    }
}
