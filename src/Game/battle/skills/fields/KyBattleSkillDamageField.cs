/*
 * Runs a damage field around a hero from Setup until its end. Setup makes the area and announces
 * the start; FrameStep then checks the end conditions and, at every full interval, has the area
 * attack with freshly calculated power. When a condition is met the state goes to Ending, and the
 * next frame announces the end and destroys the component. The damage total is kept on the hero
 * control, where the owner's client writes it and the others read it.
 */
namespace Vandrix;

/// <summary>A special that hurts all around its hero at every interval, until its time is over or the hero has taken too much.</summary>
public sealed class KyBattleSkillDamageField : YbComponent
{
    public enum EState { None, Emitting, Ending, End }

    /// <summary>What the hero notes as its loss while no field runs.</summary>
    private const int NoField = -1;

    private KyBattleHeroControl m_battleHeroControlLink = null!;
    private KyBattleBuffDebuffArea m_area = null!;
    private SceneObject? m_goEffect;
    /// <summary>
    /// The hero's life in the last frame, against which HasTakenTooMuch measures a loss.
    /// </summary>
    private int m_lastHeroHp, m_totalDamage;
    private float m_endRatio, m_time, m_lifeTime, m_apply_interval;
    private AttackParam m_AttackParam;
    private KySkillParamGrowth.Parameter m_SkillParam;
    private MASTER_CARD_ID m_SkillId;
    private EState m_state;

    public KyBattleBuffDebuffArea Area => m_area;

    private KyBattleHero Hero => m_battleHeroControlLink.Hero;

    /// <param name="aSkillParam">power; share of the hero's life whose loss ends it; seconds; interval</param>
    public void Setup(KyBattleHeroControl? aBattleHeroControl, KySkillParamGrowth? aSkillParamGrowth,
        KySkillParamGrowth.Parameter aSkillParam, AttackParam aAttackParam)
    {
        // Without a hero or a skill record nothing is built; the link stays null, which FrameStep
        // takes as a sign to do nothing.
        if (aBattleHeroControl == null || aSkillParamGrowth?.SkillParamLink is not { } record)
        {
            Destroy(this);
            return;
        }
        m_battleHeroControlLink = aBattleHeroControl;
        m_SkillParam = aSkillParam;
        m_lastHeroHp = Hero.Hp;
        m_endRatio = aSkillParam.param2;
        m_lifeTime = aSkillParam.param3;
        // It is used as a divisor, so zero or less is replaced by the usual interval.
        m_apply_interval = aSkillParam.param4 > 0 ? aSkillParam.param4 : SkillInterval.Usual;
        m_SkillId = (MASTER_CARD_ID)record.id;

        m_area = new SceneObject("DamageField").AddComponent<KyBattleBuffDebuffArea>();
        m_area.Transform.SetParent(Transform, keepWorldPlacement: false);
        m_area.Setup(aBattleHeroControl, aSkillParamGrowth, aSkillParam);
        m_area.SetEnable(true);
        if (m_SkillId == MASTER_CARD_ID.SP_SKILL_AT00) m_goEffect = SkillFx.Following(aBattleHeroControl, "fx_kz00_special_loop");
        m_state = EState.Emitting;

        m_AttackParam = AttackParam.OfField(ref aAttackParam);

        // Zero replaces the NoField left by an earlier field; on the other clients that negative
        // value would end this one at once.
        aBattleHeroControl.SetDamageFieldTotalDamage(0);
        int serial = aBattleHeroControl.AddDamageFieldCount();
        if (aBattleHeroControl.IsLocalPlayer) KyNetworkController.SendActionDamageFieldStart(aBattleHeroControl.UserId, serial);
    }

    protected override void FixedStep()
    {
        // Whoever entered before this physics step is not carried over into the next.
        if (m_area != null) m_area.ClearEnterdList();
    }

    protected override void FrameStep()
    {
        if (m_battleHeroControlLink == null) return;
        if (m_state == EState.Ending) _updateEnding();
        else if (m_state == EState.Emitting) _updateEmitting();
    }

    /// <summary>An effect that can fade does so, where it is.</summary>
    protected override void _onDestroy()
    {
        m_battleHeroControlLink = null!;
        if (m_area != null) Destroy(m_area.SceneObject);
        // An active effect that accepts the play-out is left to finish; an inactive one, or one
        // that cannot fade, is destroyed here.
        if (m_goEffect != null && !(m_goEffect.ActiveInHierarchy && m_goEffect.SendPlayOut(reset: true))) Destroy(m_goEffect);
        base._onDestroy();
    }

    private void _updateEmitting()
    {
        bool isOver = Hero.IsHpZero() || KyBattleController.IsGameResultCutting || HasTakenTooMuch()
            || (m_lifeTime > 0 && m_time >= m_lifeTime);
        // Must follow the check above, which needs the old value to see the loss.
        m_lastHeroHp = Hero.Hp;
        if (isOver)
        {
            m_state = EState.Ending;
            _endingEffect();
        }
        else if (_checkInterval())
        {
            List<KyBattleObjectBuffDebuff> buffs = Hero.GetBuffDebuffList();
            // Worked out anew for each attack, so buffs the hero gains or loses count from the
            // next interval on.
            m_AttackParam.SetAndFixOverflowPower(
                KyBattleUtility.CalcBuffDebuffParam(m_SkillParam.param1, buffs, SkillPotency.OfObjects, m_AttackParam.attr));
            m_area.NotifyAttack(ref m_AttackParam);
        }
    }

    /// <summary>The owner's client counts the losses, heals left aside; the others are told the sum.</summary>
    private bool HasTakenTooMuch()
    {
        // A share of zero or less means that no loss ends the field.
        if (m_endRatio <= 0) return false;
        if (!m_battleHeroControlLink.IsLocalPlayer) m_totalDamage = m_battleHeroControlLink.GetDamageFieldTotalDamage();
        else if (Hero.Hp < m_lastHeroHp)
        {
            m_totalDamage += m_lastHeroHp - Hero.Hp;
            m_battleHeroControlLink.SetDamageFieldTotalDamage(m_totalDamage);
        }
        // A negative total is NoField, the owner's sign that the field is over. Otherwise, with
        // 2000 life and a share of 0.3, the field ends at a loss of 600.
        return m_totalDamage < 0 || (float)m_totalDamage / Hero.MaxHp >= m_endRatio;
    }

    private bool _checkInterval()
    {
        float before = m_time;
        m_time += KyGameTimer.Game.deltaTime;
        // True when the time has passed a multiple of the interval: with 0.5, going from 0.48 to
        // 0.51 counts. The first attack thus comes after one full interval, and a long frame that
        // passes several multiples gives one attack.
        return MathF.Floor(before / m_apply_interval) < MathF.Floor(m_time / m_apply_interval);
    }

    private void _updateEnding()
    {
        KyBattleHeroControl hero = m_battleHeroControlLink;
        hero.SetDamageFieldTotalDamage(NoField);
        if (hero.IsLocalPlayer) KyNetworkController.SendActionDamageFieldEnd(hero.UserId, hero.GetDamageFieldCount());
        Destroy(this);
        m_area.SetDisable();
        // Neither branch of FrameStep matches this state, so the end is not announced twice.
        m_state = EState.End;
    }

    private void _endingEffect()
    {
        if (m_SkillId == MASTER_CARD_ID.SP_SKILL33) SkillFx.Following(m_battleHeroControlLink, "fx_ln00_special_03");
    }
}
