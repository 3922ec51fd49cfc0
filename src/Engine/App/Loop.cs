namespace Engine;

/// <summary>One frame of the world, in the order that everything relies on.</summary>
public static class Loop
{
    /// <summary>Frames have a fixed length and end only when all loads, pool jobs and messages have been delivered.</summary>
    public static bool IsStepped { get; set; }

    /// <summary>Everything up to the picture.</summary>
    /// <param name="unscaledSeconds">since the last frame</param>
    public static void Step(float unscaledSeconds)
    {
        Time.Advance(unscaledSeconds);
        Reactive.Streams.Advance();
        Input.BeginFrame();
        Application.TellChanges();
        MainThread.HandOver(IsStepped);
        Ui.EventSystem.Process();
        Life.StartPass();
        for (int steps = Time.TakeFixedSteps(); steps > 0; steps--) FixedStep();
        Life.StartPass();
        Life.Frame.Run(static c => c.FrameStep());
        Routines.FramePass();
        Reactive.Streams.FramePass();
        Ui.Tweener.FramePass();
        ClipPlayer.FramePass();
        Animator.FramePass();
        NavAgent.FramePass();
        Life.AfterFrame.Run(static c => c.AfterFrameStep());
        ParticleSystem.FramePass();
        TrailRenderer.FramePass();
        AudioSource.FramePass();
        Ui.Panels.FramePass();
        Ui.FocusMark.FramePass();
        Ui.Canvas.LayOutNow();
    }

    /// <summary>Everything after the picture.</summary>
    public static void EndFrame()
    {
        Routines.EndOfFramePass();
        Graveyard.Empty();
        Scenes.ApplyChanges();
    }

    /// <summary>For static state whose timers and messages have gone with the old world.</summary>
    public static event Action? WasReset;

    /// <summary>An empty world with all clocks at 0, as at the program's start.</summary>
    public static void Reset()
    {
        Scenes.Clear();
        Graveyard.Clear();
        Life.Clear();
        Physics.Reset();
        Physics2D.Reset();
        NavMesh.Reset();
        Routines.Clear();
        Reactive.Streams.Clear();
        TypeIndex.Clear();
        MainThread.Clear();
        AssetStores.ForgetPending();
        Time.Reset();
        Input.Reset();
        Application.Reset();
        Ui.EventSystem.Clear();
        Ui.Panels.Clear();
        RecentBundles.Clear();
        BundleCache.Reset();
        Pictures.Reset();
        WasReset?.Invoke();
    }

    private static void FixedStep()
    {
        Life.StartPass();
        Time.IsInFixedStep = true;
        Life.Fixed.Run(static c => c.FixedStep());
        Physics.Simulate(Time.FixedStep);
        Physics2D.Simulate(Time.FixedStep);
        Routines.FixedPass();
        Time.IsInFixedStep = false;
    }
}
