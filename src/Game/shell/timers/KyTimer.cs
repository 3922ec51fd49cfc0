namespace Vandrix;

/// <summary>The tree of the game's clocks, and the switch that stops them all.</summary>
public static class KyTimer
{
    private const float SecondsPerFixedStep = 0.033333335f;
    private static readonly TimerTree s_tree = new(
        TIMER.SYSTEM, new TimerTree(TIMER.GAME, new TimerTree(TIMER.UI), new TimerTree(TIMER.OBJ)));
    private static readonly XeTimer[] g_timer = new XeTimer[(int)TIMER.MAX];
    private static bool g_isStopTime;

    static KyTimer()
    {
        Init();
        Loop.WasReset += static () =>
        {
            g_isStopTime = false;
            Init();
        };
    }

    public static bool IsStopTime => g_isStopTime;

    /// <summary>Time does not pass: it is stopped, or its speed is 0.</summary>
    internal static bool StandsStill => g_isStopTime || GetTimer(TIMER.SYSTEM).timeScale <= 0;

    public static XeTimer GetTimer(TIMER aTimer) => g_timer[(int)aTimer];

    /// <summary>A clock's speed without the system clock's part, which the engine's time has in it.</summary>
    internal static float SpeedOnEngineTime(XeTimer clock)
    {
        float speed = 1;
        for (XeTimer timer = clock; timer.parent is { } above; timer = above) speed *= timer.localTimeScale;
        return speed;
    }

    public static void Init()
    {
        for (TIMER timer = 0; timer < TIMER.MAX; timer++) g_timer[(int)timer] = timer == TIMER.SYSTEM ? new YbTimerSystem() : new YbTimer();
        Link(s_tree);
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

    private static void Link(TimerTree above)
    {
        foreach (TimerTree child in above.children)
        {
            GetTimer(child.id).parent = GetTimer(above.id);
            Link(child);
        }
    }

    /// <summary>A clock and those that go by it.</summary>
    public sealed class TimerTree(TIMER id, params TimerTree[] children)
    {
        public readonly TIMER id = id;
        public readonly TimerTree[] children = children;
    }
}
