namespace Engine.Desktop;

/// <summary>How the game is run.</summary>
/// <param name="Frames">ends after so many frames, on a clock that is stepped by hand; null runs in real time until somebody quits</param>
/// <param name="Input">plays beside what the window tells; its frames count from 1</param>
public sealed record GameSettings(string Title, int Width = 540, int Height = 960, bool IsOffscreen = false, int? Frames = null,
    InputScript? Input = null)
{
    /// <summary>A walk that nobody watches need not wait for the real clock either.</summary>
    public bool IsStepped => Frames is not null || (IsOffscreen && Input?.Walk is not null);

    /// <summary>How long each frame of a stepped clock lasts.</summary>
    public float SteppedFrame { get; init; } = 1 / 30f;

    /// <summary>The size is for a screen of usual fineness: it grows on finer ones, and shrinks where there is no room.</summary>
    public bool FitsScreen { get; init; }
}

/// <summary>Runs the game in a window: one frame after the other, drawn and shown.</summary>
public sealed class GameWindow : IDisposable
{
    private readonly GameSettings _settings;
    private readonly SdlWindow _window;
    private readonly SdlAudioOutput? _sound;
    private readonly FramePacer _pacer = new();
    private readonly SleepWatch _sleep = new();
    private readonly DragWatch? _drag;
    private readonly PadWatch? _pads;
    private bool _isPolling;

    /// <exception cref="MachineException">there is no display, or no OpenGL 3.3</exception>
    public GameWindow(GameSettings settings)
    {
        _settings = settings;
        _window = new SdlWindow(settings.Title, settings.Width, settings.Height, settings.IsOffscreen, settings.FitsScreen);
        Painter = new GlPainter(_window.Gl) { IsWarmingUp = !settings.IsStepped };
        Application.Machine = _window;
        Pictures.Painter = Painter;
        Application.QualityPreset = 1;                  // now that the graphics card is known
        Loop.IsStepped = settings.IsStepped;
        Pictures.PaintsOnDemand = settings.IsOffscreen;
        if (Loop.IsStepped) return;
        _sound = new SdlAudioOutput(Mixer.Main);
        _drag = new DragWatch(RunHeldFrame);
        _pads = new PadWatch();
    }

    /// <summary>Each frame, while its picture can be taken.</summary>
    public event Action? Drawn;

    public GlPainter Painter { get; }

    /// <summary>What the last frame showed, when the number of frames was given.</summary>
    public Texture2D? LastPicture { get; private set; }

    /// <summary>Until somebody quits, or the frames are over.</summary>
    public void Run()
    {
        for (int frame = 1; !Application.IsQuitting && !(frame > _settings.Frames); frame++) RunFrame(frame);
        Application.TellQuit();
    }

    public void Dispose()
    {
        _pads?.Dispose();
        _drag?.Dispose();
        _sound?.Dispose();
        Pictures.Painter = null;
        Pictures.PaintsOnDemand = false;
        Application.Machine = new NoMachine();
        _window.Dispose();
    }

    private void RunFrame(int number)
    {
        float seconds = Loop.IsStepped ? _settings.SteppedFrame : _pacer.WaitForFrame();
        if (!Loop.IsStepped) _sleep.Look(MachineClock.Now, seconds);
        _isPolling = true;
        _window.Poll();
        _isPolling = false;
        _settings.Input?.Feed(number);
        Show(seconds, isLast: number == _settings.Frames);
    }

    /// <summary>A frame within the wait for events. It can take in none itself.</summary>
    private void RunHeldFrame()
    {
        if (!_isPolling) return;
        _isPolling = false;
        (int width, int height) = _window.Size;
        Application.SetScreen(width, height);                       // it may be an edge that is dragged
        float seconds = _pacer.WaitForFrame();
        _sleep.Look(MachineClock.Now, seconds);                     // or a long drag would pass for a sleep
        Show(seconds, isLast: false);
        _isPolling = true;
    }

    private void Show(float seconds, bool isLast)
    {
        if (Loop.IsStepped) Loop.Step(seconds);
        else Loop.StepInParts(seconds);
        Pictures.DrawFrame();
        if (isLast) LastPicture = Texture2D.FromWindow();
        Drawn?.Invoke();
        if (!Pictures.PaintsOnDemand) _window.Present();
        Loop.EndFrame();
    }
}
