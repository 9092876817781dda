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

    /// <summary>How long the window must keep its size before the pictures are painted again.</summary>
    private static readonly TimeSpan m_RestTime = TimeSpan.FromSeconds(0.2);

    private readonly Atlas m_Atlas = new(gl, mayPaintLater: clock is not null);
    private readonly Batch m_Batch = new(gl);
    private readonly long m_StartedAt = clock?.GetTimestamp() ?? 0;
    private ReliefPainter? m_BodyPainter;
    private RenderTarget? m_SceneTarget;
    private bool m_DrawsBodies;
    private readonly Stack<Box> m_Clips = [];
    private readonly Stack<float> m_Alphas = [];
    private Matrix3x2 m_Space = Matrix3x2.Identity;
    private Box m_Clip;
    private float m_Alpha;
    private long m_ResizedAt;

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
        if (IsClippedAway(box.Through(m_Space)))
            return;
        var dye = Dye.Of(ink, top, bottom, outline);
        var texture = m_Atlas.Find(picture, dye, out var pictureInTexture);
        if (texture is null)
            return;

        // The texture may hold other pictures, too, so the part of the picture becomes a part of the texture.
        var width = pictureInTexture.Right - pictureInTexture.Left;
        var height = pictureInTexture.Bottom - pictureInTexture.Top;
        var partOfTexture = new Part(
            pictureInTexture.Left + part.Left * width,
            pictureInTexture.Top + part.Top * height,
            pictureInTexture.Left + part.Right * width,
            pictureInTexture.Top + part.Bottom * height
        );

        var tint = Tint(top, ink);
        var isSharp = IsSharp(texture, partOfTexture, box);
        var isSolid = texture.IsSolid && tint.Alpha == byte.MaxValue;
        var look = new DrawState(texture, isSharp, isSolid);
        AddQuad(look, box, partOfTexture, tint);
    }

    public void Shape(Picture picture, ReadOnlySpan<Corner> corners, Colour colour, Ink ink = Ink.Plain)
    {
        if (corners.Length < 3)
            return;
        var dye = Dye.Of(ink, top: colour, bottom: colour, outline: default);
        var texture = m_Atlas.Find(picture, dye, out var pictureInTexture);
        if (texture is null)
            return;

        // Where the picture begins in the texture, and how much of the texture it takes up.
        var start = new Vector2(pictureInTexture.Left, pictureInTexture.Top);
        var size = new Vector2(pictureInTexture.Right, pictureInTexture.Bottom) - start;
        var tint = Tint(colour, ink);
        Span<Vertex> shape = stackalloc Vertex[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            var position = Vector2.Transform(corners[i].At, m_Space);
            var positionInTexture = start + corners[i].OfPicture * size;
            shape[i] = new(position, positionInTexture, tint);
        }

        var isSolid = texture.IsSolid && tint.Alpha == byte.MaxValue;
        var look = new DrawState(texture, IsSharp: false, isSolid);
        Add(look, shape);
    }

    public void Body(Relief body, in Matrix4x4 world, in ReliefPose pose, in Wash wash)
    {
        if (!m_DrawsBodies)
        {
            var lowerLeft = Letterbox.ToPixels(new(m_Screen.Left, m_Screen.Bottom));
            var width = (int)(Stage.Width * Letterbox.Scale);
            var height = (int)(Stage.Height * Letterbox.Scale);
            // GL counts pixels from the bottom.
            var bottom = Letterbox.Height - (int)lowerLeft.Y;
            BeginBodies((int)lowerLeft.X, bottom, width, height);
        }
        m_BodyPainter!.Draw(body, world, pose, wash);
    }

    public void Scene(in Box box, Action<ICanvas> draw)
    {
        Flush();
        var width = (int)MathF.Ceiling(box.Width * Letterbox.Scale);
        var height = (int)MathF.Ceiling(box.Height * Letterbox.Scale);
        var framebufferBefore = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding);
        RenderTarget.Use(ref m_SceneTarget, gl, width, height);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);

        // The creatures' world is as wide as the whole screen, and the box shows the middle of it.
        var worldWidth = (int)(height * Stage.Width / Stage.Height);
        var worldLeft = (width - worldWidth) / 2;
        BeginBodies(worldLeft, 0, worldWidth, height);
        var spaceBefore = m_Space;
        draw(this);
        m_Space = spaceBefore;
        EndBodies();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebufferBefore);

        // Draws the texture into the box. GL stores the lowest row first, so it is drawn upside down.
        var upsideDown = new Part(Left: 0, Top: 1, Right: 1, Bottom: 0);
        var look = new DrawState(m_SceneTarget.Texture, IsSharp: false, IsSolid: false);
        AddQuad(look, box, upsideDown, Tint(Colour.White, Ink.Plain));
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
        m_BodyPainter?.Dispose();
        m_SceneTarget?.Dispose();
    }

    /// <summary>
    /// Prepares GL for drawing creatures into this part of the framebuffer. They are drawn immediately, so the shapes
    /// collected before them must be drawn first.
    /// </summary>
    private void BeginBodies(int left, int bottom, int width, int height)
    {
        m_Batch.Flush();
        m_BodyPainter ??= new(gl, IsRich);
        m_DrawsBodies = true;
        gl.Viewport(left, bottom, (uint)width, (uint)height);
        var time = clock?.GetElapsedTime(m_StartedAt) ?? default;
        m_BodyPainter.Begin((float)time.TotalSeconds);
    }

    private void EndBodies()
    {
        if (!m_DrawsBodies)
            return;
        m_DrawsBodies = false;
        m_BodyPainter!.End();
        gl.Viewport(0, 0, (uint)Letterbox.Width, (uint)Letterbox.Height);
    }

    private void Resize(Letterbox window)
    {
        if (window != Letterbox)
        {
            Letterbox = window;
            m_ResizedAt = clock?.GetTimestamp() ?? 0;
        }
        var isResting = clock is null || clock.GetElapsedTime(m_ResizedAt) >= m_RestTime;
        var isFirstFrame = Scale == 0;
        if (isFirstFrame || (Scale != window.Scale && isResting))
            m_Atlas.Scale = window.Scale;
    }

    /// <summary>
    /// Returns the colour that the picture is multiplied by. With <see cref="Ink.Light"/> its alpha is 0, so that the
    /// same blend function adds the picture to the screen and needn't be changed.
    /// </summary>
    private Colour Tint(Colour colour, Ink ink)
    {
        var alpha = colour.Alpha * m_Alpha;
        var tint = colour;
        // A letter was already painted in its colours. Multiplying by white leaves them as they are.
        if ((ink & Ink.Letter) != 0)
            tint = Colour.White;
        else if ((ink & Ink.Grey) != 0)
            tint = Dye.Grey(colour);

        var isLight = (ink & Ink.Light) != 0;
        if (alpha >= byte.MaxValue && !isLight)
            return tint;
        // Colours are premultiplied by their alpha, so all parts fade together. The highest value fades to the alpha
        // itself.
        var blendedAlpha = isLight ? (byte)0 : Faded(byte.MaxValue);
        return new(Faded(tint.Red), Faded(tint.Green), Faded(tint.Blue), blendedAlpha);

        byte Faded(byte part) => (byte)(part * alpha / byte.MaxValue + 0.5f);
    }

    /// <summary>
    /// Whether each pixel of the texture's part covers exactly one screen pixel. In a direction in which the part has
    /// no size, a single row or column is stretched, which counts as sharp, too.
    /// </summary>
    private bool IsSharp(Texture texture, in Part part, in Box box)
    {
        var isRotated = m_Space.M12 != 0 || m_Space.M21 != 0;
        if (isRotated)
            return false;
        var topLeft = PixelAt(box.Left, box.Top);
        var bottomRight = PixelAt(box.Right, box.Bottom);
        return Fits(topLeft.X, bottomRight.X, part.Left * texture.Width, part.Right * texture.Width)
            && Fits(topLeft.Y, bottomRight.Y, part.Top * texture.Height, part.Bottom * texture.Height);

        Vector2 PixelAt(float x, float y)
        {
            var position = Vector2.Transform(new(x, y), m_Space);
            return Letterbox.ToPixels(position);
        }

        static bool Fits(float screenStart, float screenEnd, float textureStart, float textureEnd)
        {
            if (textureStart == textureEnd)
                return true;
            const float tolerance = 1 / 64f;
            var screenLength = screenEnd - screenStart;
            var textureLength = textureEnd - textureStart;
            var isSameLength = Math.Abs(screenLength - textureLength) < tolerance;

            var offset = screenStart - textureStart;
            var isWholeOffset = Math.Abs(offset - MathF.Round(offset)) < tolerance;
            return isSameLength && isWholeOffset;
        }
    }

    private bool IsClippedAway(in Box box) =>
        box.Left >= m_Clip.Right || box.Right <= m_Clip.Left || box.Bottom >= m_Clip.Top || box.Top <= m_Clip.Bottom;

    private void AddQuad(in DrawState look, in Box box, in Part part, Colour colour)
    {
        var topLeft = Corner(box.Left, box.Top, part.Left, part.Top);
        var bottomLeft = Corner(box.Left, box.Bottom, part.Left, part.Bottom);
        var bottomRight = Corner(box.Right, box.Bottom, part.Right, part.Bottom);
        var topRight = Corner(box.Right, box.Top, part.Right, part.Top);
        Add(look, [topLeft, bottomLeft, bottomRight, topRight]);

        Vertex Corner(float x, float y, float textureX, float textureY)
        {
            var position = Vector2.Transform(new(x, y), m_Space);
            var positionInTexture = new Vector2(textureX, textureY);
            return new(position, positionInTexture, colour);
        }
    }

    private void Add(in DrawState look, ReadOnlySpan<Vertex> shape)
    {
        EndBodies();
        var bounds = Vertex.BoundsOf(shape);
        if (IsClippedAway(bounds))
            return;
        var isInsideAcross = bounds.Left >= m_Clip.Left && bounds.Right <= m_Clip.Right;
        var isInsideUpright = bounds.Bottom >= m_Clip.Bottom && bounds.Top <= m_Clip.Top;
        if (isInsideAcross && isInsideUpright)
        {
            m_Batch.Add(look, shape);
            return;
        }
        Span<Vertex> room = stackalloc Vertex[Cutter.RoomFor(shape.Length)];
        var visiblePart = Cutter.Cut(shape, m_Clip, room);
        m_Batch.Add(look, visiblePart);
    }
}
