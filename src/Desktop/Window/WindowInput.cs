using System.Numerics;
using Dorvane.Engine.Input;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>
/// Turns SDL's events of mouse and keyboard into the player's input. Corrects clicks that SDL reports twice or only in
/// part.
/// </summary>
internal sealed unsafe class WindowInput(GameWindow window)
{
    private const int LeftButton = 1;

    // Whether the mouse button is down, as far as SDL has reported it.
    private bool m_IsButtonDown;

    // Timestamp of the last press that counted.
    private ulong m_LastPressTime;

    // Whether the current press is only SDL's second report of the last one. It is ignored, and so is its release.
    private bool m_IsDuplicate;

    public void PassOn(in SDL_Event e, Touches touches)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_ENTER:
                // The player may have released the button outside the window.
                if (!IsLeftButtonHeld())
                    m_IsButtonDown = false;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == LeftButton:
                Press(e.button, touches);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == LeftButton:
                Release(e.button, touches);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                var position = window.Units(e.motion.x, e.motion.y);
                touches.Take(new(InputKind.Move, position));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                var wheelTurn = new Vector2(e.wheel.x, e.wheel.y);
                touches.Take(new(InputKind.Wheel, wheelTurn));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                PressKey(e.key, touches);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                touches.Take(new(InputKind.Text, Text: e.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                touches.Take(new(InputKind.Compose, Text: e.edit.GetText() ?? ""));
                break;
        }
    }

    private static bool IsLeftButtonHeld()
    {
        float x;
        float y;
        var buttons = SDL_GetGlobalMouseState(&x, &y);
        return (buttons & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0;
    }

    private void Press(in SDL_MouseButtonEvent button, Touches touches)
    {
        // Under X, SDL reports a click twice if a window manager passes it on only after the release. Both reports have
        // the same time.
        if (button.timestamp == m_LastPressTime)
        {
            m_IsDuplicate = true;
            return;
        }

        m_IsButtonDown = true;
        m_LastPressTime = button.timestamp;
        var place = window.Units(button.x, button.y);
        touches.Take(new(InputKind.Press, place));
    }

    private void Release(in SDL_MouseButtonEvent button, Touches touches)
    {
        // SDL reports this whole click for the second time, see Press.
        if (m_IsDuplicate)
        {
            m_IsDuplicate = false;
            return;
        }

        // Adds a press that SDL left out. If the mouse button was last released outside the window, SDL takes the next
        // press for the same one, and reports only its release. This doesn't happen with fingers.
        var place = window.Units(button.x, button.y);
        var isFinger = button.which == SDL_TOUCH_MOUSEID;
        if (!m_IsButtonDown && !isFinger)
            touches.Take(new(InputKind.Press, place));
        m_IsButtonDown = false;
        touches.Take(new(InputKind.Release, place));
    }

    private static void PressKey(in SDL_KeyboardEvent e, Touches touches)
    {
        var key = Keys.Read(e.key);
        if (key == Key.None)
            return;

        const SDL_Keymod control = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI;
        touches.Take(new(
            InputKind.Key,
            Key: key,
            Control: (e.mod & control) != 0,
            Shift: (e.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0,
            IsRepeat: e.repeat
        ));
    }
}
