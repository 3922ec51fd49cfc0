using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The window, its drawing surface and what the machine offers. Off-screen it needs no display and has the same pixels.</summary>
public sealed unsafe class SdlWindow : IMachine, IDisposable
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly PosixSignalRegistration[] _signals;
    private readonly WindowEvents _events;

    /// <exception cref="MachineException">there is no display, or no OpenGL 3.3</exception>
    public SdlWindow(string title, int width, int height, bool isOffscreen = false, bool fitsScreen = false)
    {
        KeepHeap();
        if (isOffscreen)
        {
            // Linux draws without any display; elsewhere a window that is never shown does.
            if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        }
        else SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);            // fingers stay fingers
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);  // the game draws the composed text itself
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_GAMEPAD));
        EventTimes.Begin();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);       // macOS asks for it
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (fitsScreen && !isOffscreen) (width, height) = Fitted(width, height);
        _window = SDL_CreateWindow(title, width, height, isOffscreen ? flags | SDL_WindowFlags.SDL_WINDOW_HIDDEN : flags);
        if (_window == null) throw Failure("There is no window", MachineNeed.Graphics);
        _context = SDL_GL_CreateContext(_window);
        if (_context == null) throw Failure("There is no OpenGL 3.3", MachineNeed.Graphics);
        SDL_GL_SetSwapInterval(0);                                  // the frame's pace is the game's own
        Gl = GL.GetApi(static name => SDL_GL_GetProcAddress(name));
        GraphicsName = Gl.GetStringS(StringName.Renderer) ?? "";
        GraphicsVendor = Gl.GetStringS(StringName.Vendor) ?? "";
        _events = new WindowEvents(_window);
        (int w, int h) = Size;
        Application.SetScreen(w, h);
        // .NET handles these before SDL sees them, and would end the process at once.
        PosixSignal[] endings = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];
        _signals = [.. endings.Select(static s => PosixSignalRegistration.Create(s, static context =>
        {
            context.Cancel = true;
            Input.Feed(new InputEvent(InputKind.Quit));
        }))];
    }

    public GL Gl { get; }
    public string GraphicsName { get; }
    public string GraphicsVendor { get; }

    /// <summary>In pixels.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    public string Language
    {
        get
        {
            using SDLPointerArray<SDL_Locale>? all = SDL_GetPreferredLocales();
            if (all is null || all.Count == 0) return "";
            string language = PtrToStringUTF8(all[0].language) ?? "";
            return PtrToStringUTF8(all[0].country) is { Length: > 0 } country ? $"{language}-{country}" : language;
        }
    }

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public bool KeepsAwake
    {
        get => !SDL_ScreenSaverEnabled();
        set
        {
            if (value) SDL_DisableScreenSaver();
            else SDL_EnableScreenSaver();
        }
    }

    public bool IsPointerShown
    {
        get => SDL_CursorVisible();
        set
        {
            if (value) SDL_ShowCursor();
            else SDL_HideCursor();
        }
    }

    /// <summary>Turns all that happened to the window into input.</summary>
    public void Poll() => _events.Poll();

    public void Present() => SDL_GL_SwapWindow(_window);

    public void StartTextInput(Rect area)
    {
        float density = SDL_GetWindowPixelDensity(_window);
        var place = new SDL_Rect
        {
            x = (int)(area.X / density),
            y = (int)((Size.Height - area.MaxY) / density),
            w = (int)(area.Width / density),
            h = (int)(area.Height / density),
        };
        // Without a word the system asks whether a keyboard is plugged in, not whether it is in use.
        SDL_SetHint(SDL_HINT_ENABLE_SCREEN_KEYBOARD, Input.Device == InputDevice.Gamepad ? "1"u8 : "auto"u8);
        SDL_SetTextInputArea(_window, &place, 0);
        SDL_StartTextInput(_window);
    }

    public bool HasScreenKeyboard => SDL_HasScreenKeyboardSupport();

    public void StopTextInput() => SDL_StopTextInput(_window);

    /// <remarks>Only addresses of the web: texts of other players and of servers come here.</remarks>
    public bool OpenAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps)
        && SDL_OpenURL(uri.AbsoluteUri);

    public bool CanRumble => SDL_HasGamepad();

    public void Rumble(float seconds)
    {
        const ushort Strength = ushort.MaxValue / 2;
        using SDLArray<SDL_JoystickID>? pads = SDL_GetGamepads();
        for (int i = 0; i < (pads?.Count ?? 0); i++)
            SDL_RumbleGamepad(SDL_GetGamepadFromID(pads![i]), Strength, Strength, (uint)Math.Max(0, seconds * 1000));
    }

    public void Dispose()
    {
        foreach (PosixSignalRegistration signal in _signals) signal.Dispose();
        Gl.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_Quit();
    }

    /// <summary>
    /// Software drawing takes and frees several megabytes in each draw. The C library would give that memory back and fetch
    /// it again, page by page, which doubles the frame's time.
    /// </summary>
    private static void KeepHeap()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = mallopt(-1, 512 << 20);                 // given back only above this much
            _ = mallopt(-2, 64 << 20);                  // fetched in pieces of this size
            _ = mallopt(-3, 32 << 20);                  // larger blocks go round the heap
        }
        catch (EntryPointNotFoundException) { }         // another C library
    }

    [DllImport("libc"), DefaultDllImportSearchPaths(DllImportSearchPath.SafeDirectories)]
    private static extern int mallopt(int parameter, int value);

    /// <summary>
    /// On Windows a window is measured in pixels, however small these are, and a laptop may have fewer rows than we ask for.
    /// </summary>
    private static (int Width, int Height) Fitted(int width, int height)
    {
        const float Part = 0.92f;                                   // the rest is for the window's frame
        SDL_DisplayID display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room) || SDL_GetDisplayContentScale(display) is not (> 0 and var scale))
            return (width, height);
        scale = Math.Min(scale, Math.Min(room.w * Part / width, room.h * Part / height));
        return ((int)(width * scale), (int)(height * scale));
    }

    private static void Check(SDLBool isDone)
    {
        if (!isDone) throw Failure("There is no display");
    }

    /// <remarks>Nothing half-open stays behind what the player is told.</remarks>
    private static MachineException Failure(string what, MachineNeed need = MachineNeed.Other)
    {
        var failure = new MachineException($"{what}: {SDL_GetError()}", need);
        SDL_Quit();
        return failure;
    }
}
