namespace Vandrix;

/// <summary>Ends an effect after a time: a cached one is hidden to be used again, any other destroyed.</summary>
public sealed class KyDestroyTimer : Component
{
    public float m_destroyTime;
    public bool m_destroyOnGameResult;

    /// <summary>The effect ends as soon as this object is hidden.</summary>
    public Transform? m_trigerTarget;
    [NotInTemplate] public bool IsCached;

    /// <summary>The count-down ends nothing.</summary>
    public bool IsTimerDisable;

    private float timeScale = 1;
    private float m_CurrentTime;

    public float DestroyTime { get => m_destroyTime; set => m_destroyTime = value; }
    public bool IsDestroyOnGameResult { get => m_destroyOnGameResult; set => m_destroyOnGameResult = value; }
    public Transform? TrigerTarget { get => m_trigerTarget; set => m_trigerTarget = value; }
    public float LeftTime { get => m_CurrentTime; set => m_CurrentTime = value; }
    public bool IsActive => SceneObject.ActiveSelf;

    /// <summary>Called once, at the next suspension.</summary>
    public Action? OnSuspend { get; set; }

    /// <summary>Called once, at the next end.</summary>
    public Action? OnEnd { get; set; }

    public void SetTimeScale(float value) => timeScale = value;
    public void Play() => m_CurrentTime = m_destroyTime;

    public void End()
    {
        Action? onEnd = OnEnd;
        OnEnd = null;
        onEnd?.Invoke();
        if (IsCached) Suspend();
        else Destroy(SceneObject);
    }

    public void Suspend()
    {
        SceneObject.SetActive(false);
        Action? onSuspend = OnSuspend;
        OnSuspend = null;
        onSuspend?.Invoke();
    }

    public void Resume()
    {
        SceneObject.SetActive(true);
        timeScale = 1;
        Play();
    }

    protected override void StartStep() => Play();

    protected override void FrameStep()
    {
        if (m_trigerTarget != null && !m_trigerTarget.SceneObject.ActiveInHierarchy) m_CurrentTime = 0;
        m_CurrentTime = MathF.Max(0, m_CurrentTime - Time.Delta * timeScale);
        bool isOver = m_CurrentTime <= 0 && !IsTimerDisable;
        if (isOver || (m_destroyOnGameResult && KyBattleController.IsValid && KyBattleController.IsGameResultCutting)) End();
    }
}
