using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The hero's passive skill, switched on and off as its kind asks.</summary>
public sealed class HeroPassive(KyBattleHeroControl control) : HeroTopic(control)
{
    private KyBattleSkillRange? m_passiveSkillRange;
    private bool m_bExecPassiveSkill, m_isAffectPassiveSkill, m_PenkuPassiveVoiceCallEnd;

    /// <summary>Something has called for a passive that waits until the hero is free.</summary>
    public bool DelayPassiveExecution { get; private set; }

    private int SkillId => Control.PassiveSkillId;
    private KySkillParamGrowth Skill => Control.HeroReal.HeroPassiveParamGrowth;

    /// <summary>This client makes the passive's object.</summary>
    private bool MakesRange => Control.IsLocalPlayer || !IsSyncPassiveSkillRangeObject();
    private PassiveKind? Kind => PassiveKind.Of(SkillId);

    public void Await() => DelayPassiveExecution = true;

    /// <summary>The owner's client makes the passive's object; the others learn of it as of any placed object.</summary>
    public bool IsSyncPassiveSkillRangeObject() => Kind?.When == PassiveKind.Condition.FromDeathOn;

    /// <summary>Whether it should be in effect in a battle.</summary>
    public bool IsDue()
    {
        bool isAlive = KyBattleController.IsGameRunning && !Hero.IsDeading();
        bool hasJustFallen = Hero.IsDeading() && Hero.TrigChangeStateTag();
        return Kind?.When switch
        {
            PassiveKind.Condition.Running => KyBattleController.IsGameRunning,
            PassiveKind.Condition.Alive => isAlive,
            PassiveKind.Condition.FromDeathOn => IsAffectingPassiveSkill() || hasJustFallen,
            PassiveKind.Condition.AtDeath => hasJustFallen,
            PassiveKind.Condition.LowLife => isAlive && Hero.Hp * 100f <= Skill.Skill01Param03 * Hero.MaxHp,
            PassiveKind.Condition.AliveUnlessDummy =>
                isAlive && (!KyBattleController.IsTrial() || KyBattleController.IsManualPlayer(Control)),
            PassiveKind.Condition.FullGauge => Player.IsSkillGagueMax(),
            PassiveKind.Condition.Delayed => DelayPassiveExecution && !Hero.IsSpecialAttaking(),
            _ => false,
        };
    }

    /// <summary>Whether it is.</summary>
    public bool IsAffectingPassiveSkill() => Kind?.Sign switch
    {
        PassiveKind.Evidence.Flag => m_isAffectPassiveSkill,
        PassiveKind.Evidence.Range => m_passiveSkillRange != null && m_passiveSkillRange.IsEnable(),
        PassiveKind.Evidence.Buff => Hero.HasBuffDebuffBySkillId(SkillId),
        _ => false,
    };

    public void SetEnablePassiveSkill(bool flag)
    {
        if (Kind is not { } kind) return;
        bool executes = kind.Switch switch
        {
            PassiveKind.Switching.Range => flag && m_passiveSkillRange == null && MakesRange,
            PassiveKind.Switching.BuffOnce => flag && !IsAffectingPassiveSkill(),
            PassiveKind.Switching.FlagOnce => flag && !m_bExecPassiveSkill,
            PassiveKind.Switching.AfterDeath => flag && Control.IsRespawnByDead,
            PassiveKind.Switching.Always => true,
            _ => flag,
        };
        if (executes) ExecPassiveSkill();

        if (kind.Switch is PassiveKind.Switching.FlagOnce or PassiveKind.Switching.FlagAlways) m_isAffectPassiveSkill = flag;
        if (kind.Switch == PassiveKind.Switching.Range && m_passiveSkillRange != null) m_passiveSkillRange.SetEnable(flag);
        bool endsBuff = kind.Switch == PassiveKind.Switching.BuffToggle && !flag;
        if (endsBuff && (Control.IsLocalPlayer || kind.When != PassiveKind.Condition.FullGauge)) Hero.RemoveBuffDebuffBySkillId(SkillId);
    }

    public void ExecPassiveSkillFromTimeLine(IReadOnlyList<int>? indexes) => ExecPassiveSkill(indexes);

    /// <param name="indexes">the slots to run, from 1; all without any</param>
    public void ExecPassiveSkill(IReadOnlyList<int>? indexes = null)
    {
        DelayPassiveExecution = false;
        KySkillParamGrowth skill = Skill;
        if (skill.SkillParamLink is not { } record) return;
        m_bExecPassiveSkill = true;

        AttackParam attack = NewPassiveAttack(skill, record, indexes);
        var target = (MASTER_CARD_ID)record.target;
        var shape = (MASTER_HERO_ID)record.area_shape;
        if (shape is MASTER_HERO_ID.AREA_FRIEND or MASTER_HERO_ID.AREA_FRIEND_TOUCH or MASTER_HERO_ID.AREA_ENEMY
            or MASTER_HERO_ID.AREA_ENEMY_TOUCH) KyBattleBuffDebuffManager.ExecSkill(Control, record, skill, ESkillSourceType.Passive);
        else if ((target == TARGET_ME && shape == MASTER_HERO_ID.AREA_CIRCLE) || record.id == (int)HR_PASSIVE44)
            KyBattleController.NotifySkillAttack(Control, ref attack, skill, null, null);
        else if (target == TARGET_ENEMYONE) StrikeTargetByPassive(ref attack, skill);
        else if (KyBattleUtility.IsMountType(record.skill_type1)) PlacePassiveRange(ref attack, skill);
        else if (record.skill_type1 != 0)
        {
            List<KyBattleObject> targets = Control.Search.GetSkillAttackRangeObject(skill, Transform.Forward, record.target);
            targets.RemoveAll(found => found.Hp < 1 || found == Hero);
            KyBattleController.NotifySkillAttack(Control, ref attack, skill, targets, null);
        }
    }

    public void UpdatePassiveSkill()
    {
        if (Kind is not { } kind) return;
        bool shouldWork = Control.IsEnablePassiveSkill();
        if (shouldWork == IsAffectingPassiveSkill()) return;
        if (kind.When == PassiveKind.Condition.Delayed) Effect.ShowAtMiddle("fx_lr00_liberation_start");
        SetEnablePassiveSkill(shouldWork);
    }

    /// <summary>Says once that it works.</summary>
    public void Announce()
    {
        if (m_PenkuPassiveVoiceCallEnd || !IsAffectingPassiveSkill()) return;
        foreach (KyBattleObjectBuffDebuff entry in Hero.GetBuffDebuffList())
            m_PenkuPassiveVoiceCallEnd |= entry.SkillId == SkillId && entry.IsEnable;
        if (m_PenkuPassiveVoiceCallEnd) Control.SendVoice((int)MASTER_SOUND_ID.VO_PASSIVE);
    }

    private AttackParam NewPassiveAttack(KySkillParamGrowth skill, KyMasterDataCardSkillRecord record, IReadOnlyList<int>? indexes)
    {
        var attack = new AttackParam { owner = Hero, sender = Hero, attr2 = ATK_ATTR_2.HERO_PASSIVE, param = [] };
        attack.power = KyBattleUtility.CalcSkillPower(Player, record, skill, 1, ref attack.param, ATK_ATTR.NONE);
        if (indexes is not { Count: > 0 }) return attack;
        attack.ClearParam();
        foreach (int index in indexes)
            if (index is >= 1 and <= KyGameDefine.SKILL_TYPE_MAX) attack.AddParam(skill.EffectAt(index - 1));
        attack.SetSkillRecordId(record.id);
        return attack;
    }

    private void StrikeTargetByPassive(ref AttackParam attack, KySkillParamGrowth skill)
    {
        if (SkillId == (int)HR_PASSIVE41)
        {
            attack.attr |= ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.NORMAL;
            if (Control.TargetObj != null)
            {
                attack.from_pos = Transform.Position;
                attack.to_pos = Control.TargetObj.Transform.Position;
            }
        }
        KyBattleController.NotifySkillAttack(Control, ref attack, skill, null, Control.TargetObj);
    }

    private void PlacePassiveRange(ref AttackParam attack, KySkillParamGrowth skill)
    {
        bool isSynchronised = IsSyncPassiveSkillRangeObject();
        if (isSynchronised && !Control.IsLocalPlayer) return;
        m_passiveSkillRange = new SceneObject("PassiveSkill").AddComponent<KyBattleSkillRange>();
        m_passiveSkillRange.IsSyncObject = isSynchronised;
        m_passiveSkillRange.Setup(Control, ref attack, skill, skill.EffectAt(0), Control.GetSkillRangeObjectId(), 0, null);
    }
}
