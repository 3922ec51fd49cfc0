namespace Vandrix;

/// <summary>One lasting effect on a battle object, with its timer.</summary>
public sealed class KyBattleObjectBuffDebuff
{
    /// <summary>As a duration.</summary>
    public const float Endless = -1;

    /// <summary>Unique on its holder; 0 for one that is not synchronised.</summary>
    public int Id;

    /// <summary>The skill that it comes from, and the effect of that skill.</summary>
    public KySkillParamGrowth? ParamLink;
    public KySkillParamGrowth.Parameter SkillParam;

    /// <summary>The value in force. It starts as the second parameter; some effects change it while they run.</summary>
    public float param;

    /// <summary>Seconds. A negative duration has no end.</summary>
    public float Duration, LastTime, PreLastTime;
    public bool IsEnable = true;

    /// <summary>Its first tick has been counted.</summary>
    public bool IsApplied;
    public int UserId, SenderId;

    /// <summary>Of the entries of one category only the strongest counts; 0 for none.</summary>
    public int Category;
    public EBuffDebuffArea BuffArea;

    /// <summary>The area in which its holder has to stay, and the seconds spent outside it.</summary>
    public KyBattleBuffDebuffArea? LinkArea;
    public float OutsideDelay;
    public ESkillSourceType sourceType;

    /// <summary>What it deals while it runs.</summary>
    public AttackParam additionalAttackParam;
    public bool RemoveWhenChangeState;

    public float Param
    {
        get => param;
        set => param = value;
    }

    public int EffectId => SkillParam.skillType;
    public int AffectType => SkillParam.skillType;
    public MASTER_CARD_ID Effect => (MASTER_CARD_ID)SkillParam.skillType;
    public float Param1 => SkillParam.param1;
    public float Param2 => SkillParam.param2;
    public float Param3 => SkillParam.param3;
    public float Param4 => SkillParam.param4;

    /// <summary>The id of its skill's row; 0 without one.</summary>
    public int SkillId => ParamLink?.m_mdCardSkillRecordLink?.id ?? 0;

    public EBuffOrDebuff BuffOrDebuff => KyBattleUtility.GetBuffOrDebuff(EffectId);
    public EBuffDebuffPotencyType PotencyType => GetPotencyType(EffectId);

    public bool HasRunOut => Duration >= 0 && LastTime >= Duration;

    /// <summary>It works in ticks, the last of which falls on its very end: it stays a frame longer, so that this one counts.</summary>
    public bool HasTicks =>
        EffectRules.IsHealOverTime(Effect) || EffectRules.IsDamageOverTime(Effect) || Effect == MASTER_CARD_ID.SKILL_HERO_LATE_HP_SET;

    /// <summary>It was made by an area, though that may be gone by now.</summary>
    public bool HasLinkArea => !ReferenceEquals(LinkArea, null);

    public static EBuffDebuffPotencyType GetPotencyType(int effectId) => EffectRules.PotencyOf((MASTER_CARD_ID)effectId);

    /// <summary>What a hero always has would flash in the list of allies at every respawn.</summary>
    public bool IsSkipGuiAllyHeroHpBuffDebuffEffectOnAdd() =>
        BuffArea == EBuffDebuffArea.PersonalPermanent || sourceType == ESkillSourceType.Passive;
}
