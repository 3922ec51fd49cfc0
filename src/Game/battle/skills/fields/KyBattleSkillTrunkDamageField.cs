namespace Vandrix;

/// <summary>A field around a hero's guard that hurts at every interval, until its time is over or the hero falls.</summary>
public sealed class KyBattleSkillTrunkDamageField : Component
{
    private KyHeroActionTrunk? m_Trunk;
    private KyBattleHeroControl m_battleHeroControlLink = null!;
    private KyBattleBuffDebuffArea m_area = null!;
    private float m_time, m_lifeTime, m_apply_interval;
    private AttackParam m_AttackParam;
    private KySkillParamGrowth.Parameter m_SkillParam;
    private EState m_state;

    public enum EState { None, Emitting, Ending, End }

    public KyBattleBuffDebuffArea Area => m_area;

    /// <param name="aSkillParam">power; seconds, or 0 for no end; interval</param>
    public void Setup(KyBattleHeroControl? aBattleHeroControl, KySkillParamGrowth? aSkillParamGrowth,
        KySkillParamGrowth.Parameter aSkillParam, ref AttackParam aAttackParam, KyHeroActionTrunk aTrunk)
    {
        if (aBattleHeroControl == null || aSkillParamGrowth is null)
        {
            Destroy(this);
            return;
        }
        m_battleHeroControlLink = aBattleHeroControl;
        m_Trunk = aTrunk;
        m_SkillParam = aSkillParam;
        m_lifeTime = aSkillParam.param2;
        m_apply_interval = SkillInterval.Of(aSkillParam.param3);
        m_area = new SceneObject("TrunkDamageField").AddComponent<KyBattleBuffDebuffArea>();
        m_area.Transform.SetParent(Transform, keepWorldPlacement: false);
        m_area.Setup(aBattleHeroControl, aSkillParamGrowth, aSkillParam);
        m_area.SetEnable(true);
        m_AttackParam = AttackParam.OfField(ref aAttackParam);
    }

    public void StartTimer()
    {
        m_state = EState.Emitting;
        m_time = 0;
    }

    protected override void FixedStep()
    {
        if (m_area != null) m_area.ClearEnterdList();
    }

    protected override void FrameStep()
    {
        if (m_battleHeroControlLink == null) return;
        if (m_state == EState.Emitting) Emit(m_battleHeroControlLink.Hero);
        else if (m_state == EState.Ending)
        {
            Destroy(this);
            m_area.SetDisable();
            m_state = EState.End;
        }
    }

    protected override void DestructionStep()
    {
        m_battleHeroControlLink = null!;
        if (m_Trunk != null) m_Trunk.SpecialSkillEnd();
        if (m_area != null) Destroy(m_area.SceneObject);
    }

    private void Emit(KyBattleHero hero)
    {
        if (hero.IsHpZero() || KyBattleController.IsGameResultCutting || (m_lifeTime > 0 && m_time >= m_lifeTime))
        {
            m_state = EState.Ending;
            return;
        }
        float before = m_time;
        m_time += KyGameTimer.Game.deltaTime;
        if (MathF.Floor(before / m_apply_interval) >= MathF.Floor(m_time / m_apply_interval)) return;
        m_AttackParam.SetAndFixOverflowPower(
            KyBattleUtility.CalcBuffDebuffParam(m_SkillParam.param1, hero.GetBuffDebuffList(), SkillPotency.OfObjects, m_AttackParam.attr));
        m_area.NotifyAttack(ref m_AttackParam);
    }
}
