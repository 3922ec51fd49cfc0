/*
 * Keeps the hero's passive skill in the state that its PassiveKind asks for. UpdatePassiveSkill
 * compares the wanted state from IsEnablePassiveSkill with the actual one from
 * IsAffectingPassiveSkill, and on a difference calls SetEnablePassiveSkill. That may run
 * ExecPassiveSkill and then settles the flag, the range object or the buff. ExecPassiveSkill
 * builds the attack and sends it down one route, chosen by the record's shape, target and first
 * skill type. Flag, range object and buff list are the memory between updates: where the sign does
 * not follow the switch, the next update switches again.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The hero's passive skill, switched on and off as its kind asks.
public partial class KyBattleHeroControl
{
    /// <summary>
    /// Worked out anew from PassiveSkillId at each read, so a changed id counts at once. With null,
    /// both state checks answer false and SetEnablePassiveSkill does nothing.
    /// </summary>
    private PassiveKind? Passive => PassiveKind.Of(PassiveSkillId);

    public bool IsValidPassiveSkill() => Passive is not null;

    /// <summary>The owner's client makes the passive's object; the others learn of it as of any placed object.</summary>
    public bool IsSyncPassiveSkillRangeObject() => Passive?.When == PassiveKind.Condition.FromDeathOn;

    /// <summary>Whether it should be in effect.</summary>
    public virtual bool IsEnablePassiveSkill()
    {
        bool isAlive = KyBattleController.IsGameRunning && !m_hero.IsDeading();
        bool hasJustFallen = m_hero.IsDeading() && m_hero.TrigChangeStateTag();
        // FromDeathOn holds itself: once its range is enabled the condition stays true, so it
        // outlasts the moment of the fall. LowLife reads Skill01Param03 as a percentage: at 30 and
        // a MaxHp of 2000 it is on at 600 Hp (60000 <= 60000) and off at 601.
        return Passive?.When switch
        {
            PassiveKind.Condition.Running => KyBattleController.IsGameRunning,
            PassiveKind.Condition.Alive => isAlive,
            PassiveKind.Condition.FromDeathOn => IsAffectingPassiveSkill() || hasJustFallen,
            PassiveKind.Condition.AtDeath => hasJustFallen,
            PassiveKind.Condition.LowLife => isAlive && m_hero.Hp * 100f <= HeroReal.HeroPassiveParamGrowth.Skill01Param03 * m_hero.MaxHp,
            PassiveKind.Condition.AliveUnlessDummy =>
                isAlive && (!KyBattleController.IsTrial() || KyBattleController.IsManualPlayer(this)),
            PassiveKind.Condition.FullGauge => m_battlePlayer.IsSkillGagueMax(),
            PassiveKind.Condition.Delayed => DelayPassiveExecution && !m_hero.IsSpecialAttaking(),
            _ => false,
        };
    }

    /// <summary>Whether it is.</summary>
    public bool IsAffectingPassiveSkill() => Passive?.Sign switch
    {
        PassiveKind.Evidence.Flag => m_isAffectPassiveSkill,
        PassiveKind.Evidence.Range => m_passiveSkillRange != null && m_passiveSkillRange.IsEnable(),
        PassiveKind.Evidence.Buff => m_hero.HasBuffDebuffBySkillId(PassiveSkillId),
        _ => false,
    };

    public void SetEnablePassiveSkill(bool flag)
    {
        if (Passive is not { } kind) return;
        // The default arm serves FlagAlways and BuffToggle, which run at each switching on.
        // FlagOnce relies on m_bExecPassiveSkill, which ExecPassiveSkill sets, so later switches
        // only move the flag. Range runs only while there is no object yet.
        bool executes = kind.Switch switch
        {
            PassiveKind.Switching.Range => flag && m_passiveSkillRange == null && (IsLocalPlayer || !IsSyncPassiveSkillRangeObject()),
            PassiveKind.Switching.BuffOnce => flag && !IsAffectingPassiveSkill(),
            PassiveKind.Switching.FlagOnce => flag && !m_bExecPassiveSkill,
            PassiveKind.Switching.AfterDeath => flag && m_isRespawnByDead,
            PassiveKind.Switching.Always => true,
            _ => flag,
        };
        if (executes) ExecPassiveSkill();

        // The flag follows even when nothing was executed; otherwise a kind whose sign is the flag
        // would differ from its wanted state in each update.
        if (kind.Switch is PassiveKind.Switching.FlagOnce or PassiveKind.Switching.FlagAlways) m_isAffectPassiveSkill = flag;
        // Comes after the execution, so that a range made just now is enabled in the same call.
        // The field is still null on a client that left the making to the owner.
        if (kind.Switch == PassiveKind.Switching.Range && m_passiveSkillRange != null) m_passiveSkillRange.SetEnable(flag);
        // The buff of a FullGauge kind is taken away by the owner's client alone; for other
        // toggled kinds each client removes it.
        if (kind.Switch == PassiveKind.Switching.BuffToggle && !flag && (IsLocalPlayer || kind.When != PassiveKind.Condition.FullGauge))
            m_hero.RemoveBuffDebuffBySkillId(PassiveSkillId);
    }

    /// <summary>
    /// Goes straight to the execution, past the condition and the once-only checks of
    /// SetEnablePassiveSkill.
    /// </summary>
    public void ExecPassiveSkillFromTimeLine(IReadOnlyList<int>? indexes) => ExecPassiveSkill(indexes);

    /// <param name="indexes">the slots to run, from 1; all without any</param>
    public void ExecPassiveSkill(IReadOnlyList<int>? indexes = null)
    {
        // Ends the Delayed condition. That kind has no sign of being in effect, so with the flag
        // left set it would run again in the next update.
        DelayPassiveExecution = false;
        KySkillParamGrowth skill = HeroReal.HeroPassiveParamGrowth;
        // Leaves before m_bExecPassiveSkill is set, so a FlagOnce kind without a record can still
        // run at a later switching on.
        if (skill.SkillParamLink is not { } record) return;
        m_bExecPassiveSkill = true;

        AttackParam attack = NewPassiveAttack(skill, record, indexes);
        var target = (MASTER_CARD_ID)record.target;
        var shape = (MASTER_HERO_ID)record.area_shape;
        // The order of the branches matters: these four shapes go to the buff manager whatever the
        // target is, and only the rest are sorted by target and skill type.
        if (shape is MASTER_HERO_ID.AREA_FRIEND or MASTER_HERO_ID.AREA_FRIEND_TOUCH or MASTER_HERO_ID.AREA_ENEMY
            or MASTER_HERO_ID.AREA_ENEMY_TOUCH) KyBattleBuffDebuffManager.ExecSkill(this, record, skill, ESkillSourceType.Passive);
        else if ((target == TARGET_ME && shape == MASTER_HERO_ID.AREA_CIRCLE) || record.id == (int)HR_PASSIVE44)
            KyBattleController.NotifySkillAttack(this, ref attack, skill, null, null);
        else if (target == TARGET_ENEMYONE) StrikeTargetByPassive(ref attack, skill);
        else if (KyBattleUtility.IsMountType(record.skill_type1)) PlacePassiveRange(ref attack, skill);
        else if (record.skill_type1 != 0)
        {
            List<KyBattleObject> targets = Search.GetSkillAttackRangeObject(skill, Transform.Forward, record.target);
            // The search may return the fallen and the hero himself; neither is to be struck.
            targets.RemoveAll(found => found.Hp < 1 || found == m_hero);
            KyBattleController.NotifySkillAttack(this, ref attack, skill, targets, null);
        }
    }

    protected void UpdatePassiveSkill()
    {
        if (Passive is not { } kind) return;
        bool shouldWork = IsEnablePassiveSkill();
        if (shouldWork == IsAffectingPassiveSkill()) return;
        // The Delayed kind has no sign, so this point is reached only when it is about to start.
        if (kind.When == PassiveKind.Condition.Delayed) ShowAtMiddle("fx_lr00_liberation_start");
        SetEnablePassiveSkill(shouldWork);
    }

    private AttackParam NewPassiveAttack(KySkillParamGrowth skill, KyMasterDataCardSkillRecord record, IReadOnlyList<int>? indexes)
    {
        var attack = new AttackParam { owner = m_hero, sender = m_hero, attr2 = ATK_ATTR_2.HERO_PASSIVE, param = [] };
        attack.power = KyBattleUtility.CalcSkillPower(m_battlePlayer, record, skill, 1, ref attack.param, ATK_ATTR.NONE);
        // Without indexes the attack keeps the effects that the power calculation was given to
        // fill in.
        if (indexes is not { Count: > 0 }) return attack;
        attack.ClearParam();
        // Slots count from 1 and effects from 0: indexes 1 and 3 add effects 0 and 2. Numbers
        // outside 1 to SKILL_TYPE_MAX are passed over. The power stays that of the whole record.
        foreach (int index in indexes)
            if (index is >= 1 and <= KyGameDefine.SKILL_TYPE_MAX) attack.AddParam(skill.EffectAt(index - 1));
        attack.SetSkillRecordId(record.id);
        return attack;
    }

    private void StrikeTargetByPassive(ref AttackParam attack, KySkillParamGrowth skill)
    {
        if (PassiveSkillId == (int)HR_PASSIVE41)
        {
            attack.attr |= ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.NORMAL;
            // Without a target the positions stay unset, but the attack is still announced, with a
            // null target.
            if (TargetObj != null)
            {
                attack.from_pos = Transform.Position;
                attack.to_pos = TargetObj.Transform.Position;
            }
        }
        KyBattleController.NotifySkillAttack(this, ref attack, skill, null, TargetObj);
    }

    private void PlacePassiveRange(ref AttackParam attack, KySkillParamGrowth skill)
    {
        bool isSynchronised = IsSyncPassiveSkillRangeObject();
        // A synchronised range is made by the owner's client only; a second one made here would
        // double it.
        if (isSynchronised && !IsLocalPlayer) return;
        m_passiveSkillRange = new SceneObject("PassiveSkill").AddComponent<KyBattleSkillRange>();
        m_passiveSkillRange.IsSyncObject = isSynchronised;
        m_passiveSkillRange.Setup(this, ref attack, skill, skill.EffectAt(0), GetSkillRangeObjectId(), 0, null);
    }
}
