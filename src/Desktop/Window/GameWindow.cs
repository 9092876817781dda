using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dorvane.Desktop.Drawing;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Input;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>
/// The game's window on the desktop, with its GL context. It reports the player's input in window units, and in the
/// order in which it happened.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    private readonly SDL_Window* m_Window;
    private readonly SDL_GLContextState* m_Context;
    private readonly FramePace m_Pace = new();
    private readonly WindowInput m_Input;
    private readonly GCHandle m_Self;
    private bool m_IsPolling;

    /// <param name="size">In the desktop's units; null for a size that suits the screen.</param>
    /// <param name="fills">Whether the window starts in full screen. The constructor waits for the result just before
    /// it shows the window.</param>
    public GameWindow(string title, (int Width, int Height)? size, Task<bool>? fills = null)
    {
        // The game draws the text that is being composed; the input method shows its list of candidates.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new MissingException($"There is no display to open a window on ({SDL_GetError()}).");

        var (width, height) = size ?? (WindowFit.Width, WindowFit.Height);

        // Both are null if they can't be created.
        m_Window = CreateHidden(title, width, height);
        m_Context = m_Window is null ? null : SDL_GL_CreateContext(m_Window);
        if (m_Context is null)
        {
            var reason = SDL_GetError();
            SDL_Quit();
            throw new MissingException($"OpenGL 3.3 is missing ({reason}). A newer graphics driver may bring it.");
        }

        SDL_SetWindowMinimumSize(m_Window, 480, 270);
        if (size is null)
            WindowFit.Apply(m_Window);
        var isFullScreen = false;
        if (fills is not null)
            isFullScreen = fills.GetAwaiter().GetResult();
        ShowFirst(isFullScreen);

        SDL_GL_SetSwapInterval(1);
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        ReadSize();
        Typing = new WindowTyping(this);
        m_Input = new(this);
        m_Self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&OnEvent, GCHandle.ToIntPtr(m_Self));
        PressTime.FollowPresses();
    }

    /// <summary>The window got or lost the keyboard focus.</summary>
    public event Action? FocusChanged;

    /// <summary>The window entered full screen (true) or left it (false).</summary>
    public event Action<bool>? FullScreenChanged;

    /// <summary>
    /// Requests a frame while <see cref="Poll"/> is blocked: on some systems it doesn't return as long as the player
    /// holds the title bar or a border.
    /// </summary>
    public event Action? Held;

    public GL Gl { get; }

    public ITyping Typing { get; }

    /// <summary>In physical pixels.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    public bool IsClosed { get; private set; }

    public bool HasFocus { get; private set; } = true;

    public bool IsMinimised
    {
        get;
        private set
        {
            field = value;
            UpdateScreenSaver();
        }
    }

    /// <summary>Whether the window prevents the screen from turning off, as long as it isn't minimised.</summary>
    public bool KeepsAwake
    {
        get;
        set
        {
            field = value;
            UpdateScreenSaver();
        }
    }

    private Letterbox Letterbox => new(Width, Height);

    internal SDL_Window* Handle => m_Window;

    /// <summary>The window's ID on an X screen.</summary>
    internal string SystemNumber =>
        SDL_GetNumberProperty(SDL_GetWindowProperties(m_Window), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0)
            .ToString(CultureInfo.InvariantCulture);

    /// <summary>Physical pixels per unit of the desktop.</summary>
    internal float Density => SDL_GetWindowPixelDensity(m_Window);

    /// <summary>Converts a mouse position, which SDL reports in the desktop's units, to window units.</summary>
    internal Vector2 Units(float x, float y) => Letterbox.ToUnits(new Vector2(x, y) * Density);

    /// <summary>
    /// Shows an error message in a box of the system, since the game may have no window to draw it in.
    /// </summary>
    public static void Tell(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>
    /// Passes on the input since the last frame. A click may be pressed and released within one frame.
    /// </summary>
    public void Poll(Touches touches)
    {
        SDL_Event e;
        m_IsPolling = true;
        while (SDL_PollEvent(&e))
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_KEY_DOWN when IsForFullScreen(e.key):
                    if (!e.key.repeat)
                        SwitchFullScreen();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
                    FullScreenChanged?.Invoke(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                    FullScreenChanged?.Invoke(false);
                    break;
                case SDL_EventType.SDL_EVENT_QUIT:
                    IsClosed = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    ReadSize();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                    IsMinimised = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                    IsMinimised = false;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    HasFocus = true;
                    FocusChanged?.Invoke();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    HasFocus = false;
                    // Ends all presses, since the system doesn't report a button that is released over another window.
                    touches.LetGo();
                    FocusChanged?.Invoke();
                    break;
                default:
                    m_Input.PassOn(e, touches);
                    break;
            }
        m_IsPolling = false;
    }

    public void ShowIcon(string? assetFolder) => WindowIcon.Show(m_Window, assetFolder);

    public void Resize(int width, int height) => SDL_SetWindowSize(m_Window, width, height);

    /// <summary>Converts a position in the window to one on the whole screen, in the desktop's units.</summary>
    public Vector2 ToScreen(Vector2 units)
    {
        int x;
        int y;
        SDL_GetWindowPosition(m_Window, &x, &y);
        return new Vector2(x, y) + Letterbox.ToPixels(units) / Density;
    }

    /// <summary>Returns a picture of the frame that has been drawn, before it is shown.</summary>
    public SKBitmap Read() => Screenshot.Read(Gl, Width, Height);

    /// <summary>Returns a part of the drawn frame as a PNG file; null if the part has no pixels.</summary>
    /// <param name="part">In window units.</param>
    public byte[]? Cut(Box part)
    {
        var view = Letterbox;
        var topLeft = view.ToPixels(new(part.Left, part.Top));
        var bottomRight = view.ToPixels(new(part.Right, part.Bottom));
        var pixels = new SKRectI((int)topLeft.X, (int)topLeft.Y, (int)bottomRight.X, (int)bottomRight.Y);
        using var whole = Read();
        using var cut = new SKBitmap();
        if (!whole.ExtractSubset(cut, pixels))
            return null;

        using var file = cut.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    /// <summary>
    /// Shows the drawn frame and waits until the next one is due. The frame rate is lower while the window is minimised
    /// or has no focus.
    /// </summary>
    public void Show()
    {
        if (!IsMinimised)
            SDL_GL_SwapWindow(m_Window);
        var framesPerSecond = HasFocus ? FramePace.Smooth : 30;
        if (IsMinimised)
            framesPerSecond = 20;
        m_Pace.Wait(framesPerSecond);
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&OnEvent, GCHandle.ToIntPtr(m_Self));
        m_Self.Free();
        SDL_GL_DestroyContext(m_Context);
        SDL_DestroyWindow(m_Window);
        SDL_Quit();
    }

    /// <summary>Whether a key switches full screen on or off: F11, or Alt and Enter.</summary>
    private static bool IsForFullScreen(in SDL_KeyboardEvent key)
    {
        var isAltHeld = (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;
        return key.key == SDL_Keycode.SDLK_F11 || (isAltHeld && Keys.Read(key.key) == Key.Enter);
    }

    private static SDL_Window* CreateHidden(string title, int width, int height)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        const SDL_WindowFlags flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
            | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        return SDL_CreateWindow(title, width, height, flags);
    }

    /// <summary>Called by SDL for each event as soon as it happens, even while <see cref="Poll"/> is blocked.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint self, SDL_Event* e)
    {
        var window = (GameWindow)GCHandle.FromIntPtr(self).Target!;
        // SDL sets data1 while the player resizes the window.
        var isResizing = e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 != 0;
        if (isResizing && window.m_IsPolling)
        {
            window.ReadSize();
            window.Held?.Invoke();
        }
        if (e->Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN)
            PressTime.Correct(ref e->button);
        return true;
    }

    /// <summary>Shows the window, which was created hidden.</summary>
    private void ShowFirst(bool isFullScreen)
    {
        SDL_SetWindowFullscreen(m_Window, isFullScreen);
        SDL_ShowWindow(m_Window);
        // Waits for the full-screen size: otherwise the first frame would be drawn for another size.
        if (isFullScreen)
            SDL_SyncWindow(m_Window);
    }

    private void SwitchFullScreen()
    {
        var isFullScreen = (SDL_GetWindowFlags(m_Window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        SDL_SetWindowFullscreen(m_Window, !isFullScreen);
    }

    /// <summary>Allows the system to turn the screen off, or prevents it.</summary>
    private void UpdateScreenSaver()
    {
        if (KeepsAwake && !IsMinimised)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }

    private void ReadSize()
    {
        int width;
        int height;
        SDL_GetWindowSizeInPixels(m_Window, &width, &height);
        Width = width;
        Height = height;
    }
}
