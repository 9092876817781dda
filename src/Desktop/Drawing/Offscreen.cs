using Dorvane.Engine.Scene;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Draws stages without a window or a display, for tests and tools. All threads share one GL context, and only one can
/// use it at a time: with several contexts, Mesa's software renderer sometimes crashes.
/// </summary>
public static unsafe class Offscreen
{
    private static readonly Lock m_Turn = new();
    private static readonly Lazy<string?> m_Missing = new(Start);
    private static SDL_Window* m_Window;
    private static SDL_GLContextState* m_Context;
    private static GL m_Gl = null!;
    private static GlCanvas? m_Canvas;
    private static RenderTarget? m_Target;

    /// <summary>Message that says what this machine lacks for drawing; null if it lacks nothing.</summary>
    public static string? Missing => m_Missing.Value;

    /// <summary>Returns what the stage looks like in a window of this size, in pixels.</summary>
    public static SKBitmap Draw(Stage stage, int width = (int)Stage.Width, int height = (int)Stage.Height)
    {
        SKBitmap? picture = null;
        Run(gl =>
        {
            RenderTarget.Use(ref m_Target, gl, width, height);
            m_Canvas ??= new(gl);
            m_Canvas.Begin(width, height);
            stage.Draw(m_Canvas);
            m_Canvas.Flush();
            picture = m_Target.Read();
        });
        return picture!;
    }

    /// <summary>Runs <paramref name="work"/> on the calling thread, with the GL context current.</summary>
    public static void Run(Action<GL> work)
    {
        if (Missing is { } missing)
            throw new InvalidOperationException(missing);
        lock (m_Turn)
        {
            SDL_GL_MakeCurrent(m_Window, m_Context);
            try
            {
                work(m_Gl);
            }
            finally
            {
                SDL_GL_MakeCurrent(m_Window, null);
            }
        }
    }

    /// <summary>Creates the GL context. Returns what the machine lacks for it; null if it lacks nothing.</summary>
    private static string? Start()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            return MissingMessage();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        m_Window = SDL_CreateWindow(
            "Offscreen",
            (int)Stage.Width,
            (int)Stage.Height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL
        );
        m_Context = m_Window is null ? null : SDL_GL_CreateContext(m_Window);
        if (m_Context is null)
            return MissingMessage();
        m_Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        SDL_GL_MakeCurrent(m_Window, null);
        return null;
    }

    private static string MissingMessage() =>
        $"No OpenGL 3.3 without a display ({SDL_GetError()}). On Linux, Mesa's EGL (libegl1) brings it.";
}
