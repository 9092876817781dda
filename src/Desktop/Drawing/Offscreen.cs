using System.Runtime.CompilerServices;
using Dorvane.Engine.Scene;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Draws stages without a window or a display, for tests and tools. The process has some GL contexts for it, which callers on several threads share.
/// </summary>
public static unsafe class Offscreen
{
    private static readonly Easel[] m_Easels = new Easel[6];
    private static readonly Lazy<string?> m_Missing = new(Start);
    private static GL m_Gl = null!;

    /// <summary>What this machine lacks; null if it can draw.</summary>
    public static string? Missing => m_Missing.Value;

    /// <summary>The stage as it looks in a window of so many pixels.</summary>
    public static SKBitmap Draw(Stage stage, int width = (int)Stage.Width, int height = (int)Stage.Height)
    {
        SKBitmap? picture = null;
        // What it has shown lies in that context, and nowhere else any more.
        Lend(RuntimeHelpers.GetHashCode(stage) % m_Easels.Length, easel => picture = easel.Draw(m_Gl, stage, width, height));
        return picture!;
    }

    /// <summary>Lends a GL context to the calling thread.</summary>
    public static void Run(Action<GL> work) => Lend(0, _ => work(m_Gl));

    private static void Lend(int number, Action<Easel> work)
    {
        if (Missing is { } missing)
            throw new InvalidOperationException(missing);
        var easel = m_Easels[number];
        lock (easel)
        {
            SDL_GL_MakeCurrent(easel.Window, easel.Context);
            try
            {
                work(easel);
            }
            finally
            {
                SDL_GL_MakeCurrent(easel.Window, null);
            }
        }
    }

    private static string? Start()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            return Lacks();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        for (var i = 0; i < m_Easels.Length; i++)
        {
            var window = SDL_CreateWindow("Offscreen", (int)Stage.Width, (int)Stage.Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
            var context = window is null ? null : SDL_GL_CreateContext(window);
            if (context is null)
                return Lacks();
            if (i == 0)
                m_Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
            SDL_GL_MakeCurrent(window, null);
            m_Easels[i] = new(window, context);
        }
        return null;
    }

    private static string Lacks() => $"No OpenGL 3.3 without a display ({SDL_GetError()}). On Linux, Mesa's EGL (libegl1) brings it.";

    /// <summary>A context with what it draws on.</summary>
    private sealed class Easel(SDL_Window* window, SDL_GLContextState* context)
    {
        private GlCanvas? m_Canvas;
        private RenderTarget? m_Target;

        public SDL_Window* Window => window;

        public SDL_GLContextState* Context => context;

        public SKBitmap Draw(GL gl, Stage stage, int width, int height)
        {
            if (m_Target?.Texture.Width != width || m_Target.Texture.Height != height)
            {
                m_Target?.Dispose();
                m_Target = new(gl, width, height);
            }
            m_Target.Use();
            m_Canvas ??= new(gl);
            m_Canvas.Begin(width, height);
            stage.Draw(m_Canvas);
            m_Canvas.Flush();
            return m_Target.Read();
        }
    }
}
