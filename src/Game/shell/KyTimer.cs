namespace Vandrix;

/// <summary>The tree of the game's clocks, and the switch that stops them all.</summary>
public static class KyTimer
{
    private const float SecondsPerFixedStep = 0.033333335f;
    private static readonly XeTimer[] g_timer = new XeTimer[(int)TIMER.MAX];
    private static bool g_isStopTime;

    static KyTimer() => Init();

    public static bool IsStopTime => g_isStopTime;

    public static XeTimer GetTimer(TIMER aTimer) => g_timer[(int)aTimer];

    public static void Init()
    {
        g_timer[(int)TIMER.SYSTEM] = new YbTimerSystem();
        g_timer[(int)TIMER.GAME] = new YbTimer { parent = GetTimer(TIMER.SYSTEM) };
        g_timer[(int)TIMER.UI] = new YbTimer { parent = GetTimer(TIMER.GAME) };
        g_timer[(int)TIMER.OBJ] = new YbTimer { parent = GetTimer(TIMER.GAME) };
    }

    /// <summary>Once a frame.</summary>
    public static void Update()
    {
        foreach (XeTimer timer in g_timer) timer.Update(Time.UnscaledDelta);
    }

    public static void StopTime()
    {
        g_isStopTime = true;
        SetEngineScale(YbTimerSystem.STOP_TIME_SCALE);
    }

    public static void ResumeTime()
    {
        g_isStopTime = false;
        SetEngineScale(GetTimer(TIMER.SYSTEM).timeScale);
    }

    /// <summary>Physics keeps 30 steps a second of the player's time. At a scale of 0 or next to it none runs.</summary>
    internal static void SetEngineScale(float scale)
    {
        Time.Scale = scale;
        Time.FixedStep = scale * SecondsPerFixedStep;
    }
}
