namespace Vandrix;

/// <summary>Makes its hero a giant and small again, and keeps her reach and what shows it in step with her size.</summary>
public sealed class KyBattleSkillHeroScaleing : Component
{
    private const float SmallestGrowth = 0.001f;

    private static readonly string[] m_ignoreScaleEffectName =
        ["fx_db00_special_01_table", "fx_db00_win_name", "fx_db00_coke_HS", "fx_db00_pizza_1piece"];

    /// <summary>The share of the full growth over the time of growing, and of shrinking.</summary>
    public AnimationCurve? m_scaleUpCurve, m_scaleDownCurve;
    public float m_scaleUpTime = 1.5f, m_scaleDownTime = 1.5f;

    /// <summary>None for its own.</summary>
    public SceneObject? m_scalingObject;

    /// <summary>The reach of her strikes at full size.</summary>
    public float m_attackRangeRatio = 2;

    private KyBattleHeroControl m_heroControlLink = null!;
    private bool m_upScale, m_downScale, m_isResetBuffEffectPos;
    private float m_elapsedTimer;

    public Vector3 Scale { get; private set; } = Vector3.One;
    public float ScaleMax { get; private set; } = 1;
    public float SkillRangeScale { get; private set; } = 1;
    public float HitStopRatio { get; private set; } = 1;
    public float AttackRangeScale => m_attackRangeRatio;
    public float ScaleUpTime => m_scaleUpTime;
    public float ScaleDownTime => IsSuperHugeMode ? m_scaleUpTime : m_scaleDownTime;

    /// <summary>A card has swollen her, and tells when she shrinks.</summary>
    public bool IsSuperHugeMode { get; set; }

    private Transform Scaled => m_scalingObject != null ? m_scalingObject.Transform : Transform;

    public static bool IsIgnoreScalingEffectName(string name) => m_ignoreScaleEffectName.Contains(name);

    public bool IsUpScaling() => m_upScale;

    /// <summary>A ratio of 0 stands for 1.</summary>
    public void StartUpScale(float scale, float attackRangeRatio, float hitStopRatio)
    {
        ScaleMax = scale;
        SkillRangeScale = attackRangeRatio > float.Epsilon ? attackRangeRatio : 1;
        HitStopRatio = hitStopRatio > float.Epsilon ? hitStopRatio : 1;
        if (!m_upScale) SetBig(true);
    }

    public void StartDownScale()
    {
        HitStopRatio = 1;
        if (!m_downScale) SetBig(false);
    }

    public void SetBig(bool isBig)
    {
        if (!KyBattleController.IsValid || KyBattleController.IsGameEnded) return;
        (m_upScale, m_downScale) = (isBig, !isBig);
        m_elapsedTimer = 0;
        m_isResetBuffEffectPos = false;
    }

    public void ResetScale()
    {
        m_upScale = m_downScale = false;
        Scaled.LocalScale = Scale = Vector3.One;
        TellRangeDisplay(1, 1);
        m_heroControlLink.SetColliderAttackScale(Vector3.One);
        KyBattleBuffDebuffEffectManager.ResetBuffEffectBaseAttachPosY(m_heroControlLink.BattlePlayer);
    }

    protected override void CreationStep() => m_heroControlLink = GetComponent<KyBattleHeroControl>()!;

    protected override void FrameStep()
    {
        KyBattleHero hero = m_heroControlLink.Hero;
        if (hero == null || !hero.IsReady()) return;
        if (m_upScale || m_downScale)
        {
            StepScale();
            // A giant who falls never plays the end of her special.
            if (hero.IsVuvudiruStun() || hero.IsDeadWaiting() || hero.IsRespawning()) ResetScale();
        }
        hero.int_hero_custom_level = m_upScale ? 1 : 0;
    }

    private void StepScale()
    {
        m_elapsedTimer += KyGameTimer.Game.deltaTime;
        float duration = m_upScale ? m_scaleUpTime : ScaleDownTime;
        bool isDone = m_elapsedTimer >= duration;
        float grown = GrownAt(isDone ? 1 : m_elapsedTimer / duration), growth = grown * (ScaleMax - 1);
        if (isDone) m_downScale = false;

        Scaled.LocalScale = Scale = MathF.Abs(growth) < SmallestGrowth ? Vector3.One : new Vector3(1 + growth);
        TellRangeDisplay(SkillRangeScale, ScaleMax);
        // The collider is scaled with her as well.
        m_heroControlLink.SetColliderAttackScale(new Vector3(grown * (m_attackRangeRatio / ScaleMax - 1) + 1));
        if (!isDone) return;

        if (!m_isResetBuffEffectPos) KyBattleBuffDebuffEffectManager.ResetBuffEffectBaseAttachPosY(m_heroControlLink.BattlePlayer);
        m_isResetBuffEffectPos = true;
        if (m_upScale && !IsSuperHugeMode && IsSpecialOver()) StartDownScale();
    }

    /// <summary>A hero who has been helpless meanwhile does not play the end of her special.</summary>
    private bool IsSpecialOver() => m_heroControlLink.Hero.IsSpecialAttackEnding()
        || !m_heroControlLink.Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_HERO_SCALE_UP);

    private float GrownAt(float progress)
    {
        if (m_upScale) return m_scaleUpCurve?.Evaluate(progress) ?? 0;
        return (IsSuperHugeMode ? m_scaleUpCurve?.Evaluate(1 - progress) : m_scaleDownCurve?.Evaluate(progress)) ?? 0;
    }

    private void TellRangeDisplay(float rangeRatio, float scaleMax)
    {
        KyBattleGuiSkillRange? display = m_heroControlLink.BattlePlayer.m_guiSkillRange;
        if (display != null) display.SetScalingRatio(m_upScale || m_downScale, rangeRatio, scaleMax);
    }
}
