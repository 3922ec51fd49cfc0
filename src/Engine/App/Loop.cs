using System.Diagnostics;

namespace Engine;

/// <summary>One frame of the world, in the order that everything relies on.</summary>
public static class Loop
{
    /// <summary>In seconds: what lasts longer is no slow frame, but the machine has slept.</summary>
    public const float ShortestSleep = 20;

    private const float UsualFrame = 1 / 30f, FirstGuess = 0.001f;

    /// <summary>A picture may come later by this part of its time, so that the world lives in usual frames until then.</summary>
    private const float ShareOfFrames = 0.25f;

    /// <summary>Of the real clock, in seconds: what the last frames have taken, and where the next one is noted.</summary>
    private static readonly float[] s_taken = [.. Enumerable.Repeat(FirstGuess, 8)];
    private static int s_next;

    /// <summary>Frames have a fixed length and end only when all loads, pool jobs and messages have been delivered.</summary>
    public static bool IsStepped { get; set; }

    /// <summary>Everything up to the picture.</summary>
    /// <param name="unscaledSeconds">since the last frame</param>
    public static void Step(float unscaledSeconds)
    {
        Time.BeginPicture(unscaledSeconds);
        RunFrame(unscaledSeconds, lag: 0);
    }

    /// <summary>
    /// The same by the real clock. When a picture has taken long, the world lives through that time in usual frames, of which only the last
    /// is drawn: nothing that moves leaps past what it would have met.
    /// </summary>
    /// <param name="unscaledSeconds">since the last picture</param>
    public static void StepInParts(float unscaledSeconds)
    {
        Time.BeginPicture(unscaledSeconds);
        float left = unscaledSeconds;
        for (int parts = PartsOf(left); parts > 1; parts = PartsOf(left))
        {
            float part = left / parts;
            left -= part;
            RunTimedFrame(part, left);
            EndFrame();
        }
        RunTimedFrame(left, lag: 0);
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
        Array.Fill(s_taken, FirstGuess);
        WasReset?.Invoke();
    }

    /// <summary>How many frames a slow picture is lived through in: usual ones, unless the processor is too slow for so many.</summary>
    private static int PartsOf(float seconds)
    {
        if (seconds > ShortestSleep) return 1;
        int usual = (int)MathF.Ceiling(seconds / UsualFrame - 0.1f);           // a tenth more is usual still
        int affordable = IsStepped ? usual : 1 + (int)(seconds * ShareOfFrames / UsuallyTaken());
        return Math.Min(usual, affordable);
    }

    /// <summary>
    /// On average, without the longest: a single slow frame, in which something was loaded, tells nothing of those that make up for it.
    /// </summary>
    private static float UsuallyTaken()
    {
        float sum = 0, longest = 0;
        foreach (float seconds in s_taken)
        {
            sum += seconds;
            longest = MathF.Max(longest, seconds);
        }
        return (sum - longest) / (s_taken.Length - 1);
    }

    private static void RunTimedFrame(float unscaledSeconds, float lag)
    {
        long begin = Stopwatch.GetTimestamp();
        RunFrame(unscaledSeconds, lag);
        s_taken[s_next] = (float)Stopwatch.GetElapsedTime(begin).TotalSeconds;
        s_next = (s_next + 1) % s_taken.Length;
    }

    private static void RunFrame(float unscaledSeconds, float lag)
    {
        Time.Advance(unscaledSeconds, lag);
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
