namespace Engine.Testing;

/// <summary>
/// A world without window and GPU for tests: it starts empty, its clock is stepped by hand, it draws the same random numbers each
/// time, and an uncaught exception in any step fails the test that caused it.
/// </summary>
public sealed class Stage : IDisposable
{
    public const float Frame = 1 / 30f;

    public Stage(int width = 1080, int height = 1920)
    {
        Loop.Reset();
        Loop.IsStepped = true;
        Randoms.Seed(1);
        Application.SetScreen(width, height);
        Application.Network = Reachability.LocalArea;
        LoggedErrors.Collect();
    }

    /// <summary>After each frame: moves what runs by the same clock, such as servers.</summary>
    public Action? Stepped { get; set; }

    /// <summary>How long the coming frames last: longer on a machine that is slow, or hangs.</summary>
    public float FrameSeconds { get; set; } = Frame;

    /// <summary>Long frames are lived through in usual ones, as they are by the real clock. Otherwise they stay whole.</summary>
    public bool LivesInParts { get; set; }

    /// <summary>What was logged as an error and has not been taken.</summary>
    public IReadOnlyList<string> Errors => LoggedErrors.Peek();

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            if (LivesInParts) Loop.StepInParts(FrameSeconds);
            else Loop.Step(FrameSeconds);
            Pictures.DrawFrame();
            Loop.EndFrame();
            Stepped?.Invoke();
        }
        ThrowFailures();
    }

    /// <summary>Steps until the condition holds.</summary>
    public void Until(Func<bool> condition, string what, int maxFrames = 300)
    {
        for (int i = 0; i < maxFrames; i++)
        {
            if (condition()) return;
            Step();
        }
        throw new TimeoutException($"After {maxFrames} frames: {what}.");
    }

    public void Touch(InputKind kind, Vector2 position, int finger = 0) =>
        Input.Feed(new InputEvent(kind, finger, position.X, Application.Screen.Height - position.Y));

    /// <summary>Puts a finger down and lifts it again.</summary>
    public void Tap(Vector2 position)
    {
        Touch(InputKind.TouchDown, position);
        Step();
        Touch(InputKind.TouchUp, position);
        Step();
    }

    /// <summary>Presses keys and lets go of them again, one after the other.</summary>
    public void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (Key key in keys) Hold(key, 1);
    }

    public void Hold(Key key, int frames)
    {
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
        Step(frames);
        Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)key));
        Step();
    }

    /// <summary>Expected uncaught exceptions and errors, so that they fail nothing.</summary>
    public string[] TakeErrors() => LoggedErrors.Take();

    public void Dispose()
    {
        Loop.Reset();
        Loop.IsStepped = false;
        ThrowFailures();
    }

    private static void ThrowFailures()
    {
        if (LoggedErrors.IsEmpty) return;
        List<LoggedErrors.Entry> uncaught = LoggedErrors.Take(static entry => entry.Kind == LogKind.Uncaught);
        if (uncaught.Count > 0) throw new InvalidOperationException("Uncaught in the world:\n" + string.Join('\n', uncaught));
    }
}
