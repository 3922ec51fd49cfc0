namespace Vandrix;

/// <summary>A component that goes by one of the game's clocks, at a speed of its own, and takes its animations along.</summary>
public abstract class KyGameBehaviour : Component
{
    [TemplateField] private TIMER m_timer = TIMER.SYSTEM;
    [TemplateField] private float m_timeScale = 1;

    public TIMER timerType
    {
        get => m_timer;
        set => m_timer = value;
    }

    /// <summary>The speed on top of the clock's.</summary>
    public float localTimeScale
    {
        get => m_timeScale;
        set => m_timeScale = value;
    }

    /// <summary>Of the last frame.</summary>
    public float deltaTime => KyTimer.GetTimer(m_timer).deltaTime * m_timeScale;

    /// <summary>With the clock's. While time stands still, the value set counts against the speed at which it will go on.</summary>
    public float timeScale
    {
        get => KyTimer.GetTimer(m_timer).timeScale * m_timeScale;
        set
        {
            float factor = value / (KyTimer.StandsStill ? ClockFactor : KyTimer.GetTimer(m_timer).timeScale);
            if (float.IsFinite(factor)) m_timeScale = factor;
        }
    }

    /// <summary>The first one on the object or below it.</summary>
    public Animator? animator { get; protected set; }

    /// <summary>Without the system clock's part, which the engine's time has in it.</summary>
    public virtual float animSpeed => ClockFactor * m_timeScale;

    /// <summary>What the clocks below the system's make of its speed.</summary>
    private float ClockFactor => KyTimer.SpeedOnEngineTime(KyTimer.GetTimer(m_timer));

    protected virtual void onAwake() { }
    protected virtual void onStart() { }
    protected virtual void onUpdate() { }

    protected sealed override void CreationStep() => onAwake();

    protected sealed override void StartStep()
    {
        animator = GetComponentInChildren<Animator>();
        onStart();
    }

    protected sealed override void FrameStep()
    {
        if (animator != null) animator.Speed = animSpeed;
        onUpdate();
    }
}
