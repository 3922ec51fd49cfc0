using System.Diagnostics;

namespace Engine;

/// <summary>The game's clocks. Inside a fixed step the frame times read as those of the step.</summary>
public static class Time
{
    private static double s_now, s_unscaledNow, s_asleep;
    private static float s_unscaledDelta, s_fixedPart;
    private static long s_start = Stopwatch.GetTimestamp(), s_pictureBegan;

    /// <summary>Seconds since the last frame, times <see cref="Scale"/>.</summary>
    public static float Delta => IsInFixedStep ? FixedStep : s_unscaledDelta * Scale;
    public static float UnscaledDelta => IsInFixedStep ? Scale > 0 ? FixedStep / Scale : 0 : s_unscaledDelta;
    public static float Now => (float)s_now;
    public static float UnscaledNow => (float)s_unscaledNow;

    /// <summary>For moments that are kept and compared: the rounding of the others grows with the hours, and may cost a frame.</summary>
    public static double NowExact => s_now;
    public static double UnscaledNowExact => s_unscaledNow;

    /// <summary>All the time that the machine has slept between a pause and its end, and no other clock has counted.</summary>
    public static double SecondsAsleep => s_asleep;

    /// <summary><see cref="UnscaledNow"/> and <see cref="SecondsAsleep"/>.</summary>
    public static double SecondsWithSleep => s_unscaledNow + s_asleep;

    /// <summary>Real time since the program's start; it goes on within a frame.</summary>
    public static float SinceStart => (float)Stopwatch.GetElapsedTime(s_start).TotalSeconds;

    /// <summary>1; stopped time has the smallest positive float, a replay at speed 0 a true 0.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Length of a physics step in scaled seconds; none runs while it is 0.</summary>
    public static float FixedStep { get; set; } = 1 / 30f;

    /// <summary>How much scaled time one frame may catch up in fixed steps.</summary>
    public static float MaximumDelta { get; set; } = 1 / 3f;
    public static int FrameCount { get; private set; }
    public static int TargetFrameRate { get; set; } = 30;

    /// <summary>Seconds since the last picture. On a slow machine several frames share them.</summary>
    public static float PictureDelta { get; private set; }

    /// <summary>How far this frame lies behind the real clock, which the last one before a picture catches up with.</summary>
    public static float Lag { get; private set; }

    internal static bool IsInFixedStep { get; set; }

    /// <summary>How far the real clock has gone on since the last frame. A slow picture's whole time comes with the first of its frames.</summary>
    internal static float RealDelta { get; private set; }

    /// <summary>Whether something had happened when this frame ended.</summary>
    /// <param name="timestamp">of the real clock, as <see cref="Stopwatch"/> gives it</param>
    public static bool HasPassed(long timestamp) => Lag <= 0 || timestamp <= s_pictureBegan - (long)(Lag * Stopwatch.Frequency);

    internal static void BeginPicture(float unscaledSeconds)
    {
        PictureDelta = unscaledSeconds;
        s_pictureBegan = Stopwatch.GetTimestamp();
    }

    internal static void CountSleep(double seconds) => s_asleep += seconds;

    internal static void Advance(float unscaledSeconds, float lag = 0)
    {
        FrameCount++;
        RealDelta = unscaledSeconds + lag - Lag;
        Lag = lag;
        s_unscaledDelta = unscaledSeconds;
        s_unscaledNow += unscaledSeconds;
        s_now += (double)unscaledSeconds * Scale;
    }

    /// <summary>
    /// The fixed steps that this frame owes. The rest is kept as a part of a step, so that a change of scale releases no
    /// burst, and is snapped to whole steps, so that frames of just one step's length have just one step each.
    /// </summary>
    internal static int TakeFixedSteps()
    {
        float step = FixedStep, scaled = s_unscaledDelta * Scale;
        if (step <= 0 || scaled <= 0) return 0;
        s_fixedPart += MathF.Min(scaled, MathF.Max(MaximumDelta, step)) / step;
        float whole = MathF.Round(s_fixedPart);
        if (MathF.Abs(s_fixedPart - whole) < 0.001f) s_fixedPart = whole;
        int steps = (int)s_fixedPart;
        s_fixedPart -= steps;
        return steps;
    }

    internal static void Reset()
    {
        s_now = s_unscaledNow = s_asleep = 0;
        s_unscaledDelta = s_fixedPart = 0;
        s_start = Stopwatch.GetTimestamp();
        Scale = 1;
        FixedStep = 1 / 30f;
        MaximumDelta = 1 / 3f;
        FrameCount = 0;
        TargetFrameRate = 30;
        IsInFixedStep = false;
        Lag = 0;
    }
}
