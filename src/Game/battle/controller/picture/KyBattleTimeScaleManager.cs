namespace Vandrix;

/// <summary>
/// Says how fast a battle's time runs: by its rule, by a replay's speed, and hardly at all while a special has frozen it.
/// </summary>
public sealed class KyBattleTimeScaleManager : Singleton<KyBattleTimeScaleManager>
{
    /// <summary>Not 0: the hero who froze the time divides by it to go on at its own pace.</summary>
    private const float FrozenScale = 0.01f;
    private const float ThawSeconds = 0.3f;

    private enum EMode { None, FreezeAction, Thaw }

    /// <summary>The speed of a replay: 1 as it was played, 0 standing still.</summary>
    [NotInTemplate] public float m_replayTimeScale = 1;
    [NotInTemplate] public float m_currentTimeScale = 1;

    /// <summary>Seconds of the freeze: those that are left, and all.</summary>
    [NotInTemplate] public float m_freezeTimeTimer, m_freezeTimeDuration;

    private float m_customSpeedRatio = 1, m_thawTime;
    private EMode m_mode;
    private KyBattleHeroControl? m_freezer;

    public static float CustomSpeedRatio => IsValid ? Instance.m_customSpeedRatio : 1;

    public static bool IsFreezeTime() => IsValid && Instance.m_mode != EMode.None;

    /// <summary>The part of the freeze in which its hero acts.</summary>
    public static bool IsInFreezeActionTime() => IsValid && Instance.m_mode == EMode.FreezeAction;

    /// <param name="ratio">0 for a rule that leaves it alone</param>
    public static void SetCustomRuleSpeedRatio(float ratio)
    {
        if (!IsValid) return;
        Instance.m_customSpeedRatio = ratio > 0 ? ratio : 1;
        Instance.ApplyScale();
    }

    public static void SetReplaySpeedRatio(float aRatio)
    {
        if (!IsValid) return;
        Instance.m_replayTimeScale = aRatio;
        Instance.ApplyScale();
    }

    public static void StartFreezeTime(float seconds, KyBattleHeroControl? freezer)
    {
        if (!IsValid) return;
        Instance.m_mode = EMode.FreezeAction;
        Instance.m_freezer = freezer;
        Instance.m_freezeTimeTimer = Instance.m_freezeTimeDuration = seconds;
        Instance.ApplyScale();
    }

    public static void RequestEndFreezeTime()
    {
        if (!IsInFreezeActionTime()) return;
        Instance.m_mode = EMode.Thaw;
        Instance.m_freezeTimeTimer = Instance.m_thawTime = 0;
    }

    protected override void FrameStep()
    {
        if (m_mode == EMode.None) return;
        float seconds = KyGameTimer.System.unscaledDeltaTime * m_replayTimeScale;
        if (m_mode == EMode.FreezeAction)
        {
            m_freezeTimeTimer -= seconds;
            bool isFreezerDone = m_freezer != null && (m_freezer.Hero.IsSpecialAttackEnding() || m_freezer.Hero.Hp < 1);
            if (m_freezeTimeTimer <= 0 || isFreezerDone || KyBattleController.IsGameEnded) KyBattleController.NotifyEndFreezeTime();
        }
        else
        {
            m_thawTime += seconds;
            if (m_thawTime >= ThawSeconds) m_mode = EMode.None;
        }
        ApplyScale();
    }

    protected override void DestructionStep()
    {
        if (m_currentTimeScale != 1) KyGameTimer.System.timeScale = 1;
        base.DestructionStep();
    }

    private void ApplyScale()
    {
        float freeze = m_mode switch
        {
            EMode.FreezeAction => FrozenScale,
            EMode.Thaw => Maths.Lerp(FrozenScale, 1, m_thawTime / ThawSeconds),
            _ => 1,
        };
        m_currentTimeScale = freeze * m_customSpeedRatio * m_replayTimeScale;
        KyGameTimer.System.timeScale = m_currentTimeScale;
    }
}
