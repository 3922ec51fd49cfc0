using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Translates the window's events into the game's input.</summary>
internal sealed unsafe class WindowEvents(SDL_Window* window)
{
    private readonly SDL_Window* _window = window;
    private readonly List<SDL_FingerID> _fingers = [];  // the place is the finger's number; 0: nobody's
    private readonly Gamepads _pads = new();
    private bool _isMirrored;

    /// <summary>Of the event that is being translated.</summary>
    private long _at;

    public void Poll()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e)) Take(in e);
    }

    private void Feed(InputKind kind, int id = 0, float x = 0, float y = 0, int code = 0, string? text = null) =>
        Input.Feed(new InputEvent(kind, id, x, y, code, text, _at));

    private void Take(in SDL_Event e)
    {
        _at = EventTimes.Of(in e);
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                if (e.button.Button <= SDLButton.SDL_BUTTON_RIGHT)
                    Feed(e.button.down ? InputKind.KeyDown : InputKind.KeyUp, code: (int)Key.MouseLeft - 1 + (int)e.button.Button);
                if (e.button.Button != SDLButton.SDL_BUTTON_LEFT) break;
                if (e.button.down) _isMirrored = (SDL_GetModState() & SDL_Keymod.SDL_KMOD_CTRL) != 0;
                Mouse(e.button.down ? InputKind.TouchDown : InputKind.TouchUp, e.button.x, e.button.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: Mouse(InputKind.TouchMove, e.motion.x, e.motion.y); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: Feed(InputKind.Wheel, x: e.wheel.x, y: e.wheel.y); break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: Finger(InputKind.TouchDown, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: Finger(InputKind.TouchMove, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED: Finger(InputKind.TouchUp, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !e.key.repeat: Feed(InputKind.KeyDown, code: (int)e.key.scancode); break;
            case SDL_EventType.SDL_EVENT_KEY_UP: Feed(InputKind.KeyUp, code: (int)e.key.scancode); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: Feed(InputKind.Text, text: e.text.GetText()); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Feed(InputKind.Composition, x: e.edit.start, y: e.edit.length, text: e.edit.GetText());
                break;
            case >= SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION and <= SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED: _pads.Take(in e); break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                (int width, int height) = Size();
                Feed(InputKind.Resize, x: width, y: height);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: Feed(InputKind.FocusGained); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: Feed(InputKind.FocusLost); break;
            case SDL_EventType.SDL_EVENT_WILL_ENTER_BACKGROUND: Application.SetPaused(true); break;
            case SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND: Application.SetPaused(false); break;
            case SDL_EventType.SDL_EVENT_QUIT: Feed(InputKind.Quit); break;
        }
    }

    /// <summary>The left button is finger 0. With Ctrl, finger 1 mirrors it about the middle: pinch and twist.</summary>
    private void Mouse(InputKind kind, float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(_window);
        (x, y) = (x * density, y * density);
        Feed(kind, 0, x, y);
        if (!_isMirrored) return;
        (int width, int height) = Size();
        Feed(kind, 1, width - x, height - y);
        if (kind == InputKind.TouchUp) _isMirrored = false;
    }

    private void Finger(InputKind kind, in SDL_TouchFingerEvent e)
    {
        SDL_FingerID finger = e.fingerID;
        int id = _fingers.IndexOf(finger);
        if (id < 0)
        {
            if (kind != InputKind.TouchDown) return;
            id = _fingers.IndexOf(0);
            if (id < 0)
            {
                id = _fingers.Count;
                _fingers.Add(0);
            }
            _fingers[id] = finger;
        }
        (int width, int height) = Size();
        Feed(kind, id, e.x * width, e.y * height);
        if (kind == InputKind.TouchUp) _fingers[id] = 0;
    }

    private (int Width, int Height) Size()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        return (width, height);
    }
}
