namespace Vandrix;

/// <summary>The root of the game's clocks: the engine's time.</summary>
public sealed class YbTimerSystem : XeTimer
{
    /// <summary>Stands for stopped time, and yet is not 0.</summary>
    public static readonly float STOP_TIME_SCALE = float.Epsilon;

    private float m_timeScale = Time.Scale;

    /// <summary>Always none.</summary>
    public XeTimer? parent
    {
        get => null;
        set { }
    }

    public float time => Time.Now;
    public float unscaledTime => Time.UnscaledNow;
    public float deltaTime => Time.Delta;
    public float unscaledDeltaTime => KyTimer.IsStopTime ? Time.UnscaledDelta * STOP_TIME_SCALE : Time.UnscaledDelta;

    /// <summary>What is set while time is stopped counts when it goes on.</summary>
    public float timeScale
    {
        get => KyTimer.IsStopTime ? STOP_TIME_SCALE : m_timeScale;
        set
        {
            m_timeScale = value;
            if (!KyTimer.IsStopTime) KyTimer.SetEngineScale(value);
        }
    }

    public float localTimeScale
    {
        get => timeScale;
        set => timeScale = value;
    }

    public void Update(float dt) { }
}
