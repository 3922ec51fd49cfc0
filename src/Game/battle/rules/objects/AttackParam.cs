using battle;

namespace Vandrix;

/// <summary>
/// One attack on its way from its maker to its target. A copy shares the list of effects until <see cref="Clone"/>,
/// <see cref="CopyParam"/> or <see cref="ClearParam"/> gives it its own.
/// </summary>
public struct AttackParam
{
    /// <summary>The values of one effect in the list: its code and four parameters.</summary>
    private const int Stride = KyGameDefine.SKILL_PARAM_NUM;

    /// <summary>Who attacks, and what delivers the blow; mostly both are the attacker's body.</summary>
    public KyBattleObject? owner, sender;

    /// <summary>Where the hit shows.</summary>
    public Vector3 hit_pos;

    /// <summary>A push goes from the one towards the other.</summary>
    public Vector3 from_pos, to_pos;

    /// <summary>Heroes write their role.</summary>
    public int id;

    /// <summary>The object, or the running attack number, that made it.</summary>
    public int object_id;

    /// <summary>The power of an attack that breaks buffs, when it does and when it finds none.</summary>
    public int powerSuccess, powerFailure;

    /// <summary>The factor on an attack whose element wins.</summary>
    public float attr_ratio;
    public ATK_ATTR attr;
    public ATK_ATTR_2 attr2;
    public int card_id;

    /// <summary>The life of the target that it was aimed at; 0 for any.</summary>
    public int targetGenerateCount;

    /// <summary>The number of its hits, the first one included, and the seconds between them.</summary>
    public int repeatedHitCnt;
    public float repeatedHitRate;
    public int skillIndex;

    /// <summary>Heroes that take a part of the damage, with their parts and shares.</summary>
    public List<KyBattleObject>? protectHeros;
    public List<int>? protectPowers;
    public List<float>? protectPowerRates;

    /// <summary>The factor of a volume that weakens it on its way; 0 when there is none.</summary>
    public float reduceRate;

    /// <summary>Five values for each effect, then perhaps the id of the skill's row.</summary>
    public List<float>? param;

    /// <summary>The damage, or what it heals.</summary>
    public int power { get; set; }

    private readonly bool HasRecordId => param is not null && param.Count % Stride == 1;

    public void AddParam(int effectId, float p1, float p2, float p3, float p4)
    {
        param ??= [];
        param.InsertRange(HasRecordId ? param.Count - 1 : param.Count, [effectId, p1, p2, p3, p4]);
    }

    public void AddParam(MASTER_CARD_ID effectId, float p1, float p2, float p3, float p4) => AddParam((int)effectId, p1, p2, p3, p4);

    /// <summary>Also closes the list, with the row id 0, if it has none yet.</summary>
    public void AddParam(int code, float p1)
    {
        AddParam(code, p1, 0, 0, 0);
        if (!HasRecordId) SetSkillRecordId(0);
    }

    public void AddParam(MASTER_CARD_ID code, float p1) => AddParam((int)code, p1);
    public void AddParam(KySkillParamGrowth.Parameter aParam) =>
        AddParam(aParam.skillType, aParam.param1, aParam.param2, aParam.param3, aParam.param4);

    public void SetSkillRecordId(int aId)
    {
        param ??= [];
        if (HasRecordId) param[^1] = aId;
        else param.Add(aId);
    }

    /// <summary>The list's last value, whatever it is: makers of attacks always close their list with an id.</summary>
    public readonly int GetSkillRecordId() => HasParam() ? (int)param![^1] : 0;

    /// <summary>Gives the attack a list of its own without those effects.</summary>
    public void RemoveEffects(Predicate<MASTER_CARD_ID> isUnwanted)
    {
        AttackParam whole = this;
        ClearParam();
        for (int index = 0; index < whole.GetParamNum(); index++)
            if (!isUnwanted((MASTER_CARD_ID)whole.GetSkillId(index))) AddParam(whole.GetSkillParameter(index));
        if (whole.HasRecordId) SetSkillRecordId(whole.GetSkillRecordId());
    }

    public void ClearParam() => param = [];
    public readonly bool HasParam() => param is { Count: > 0 };
    public readonly int GetParamNum() => (param?.Count ?? 0) / Stride;
    public readonly int GetSkillId(int index) => (int)GetValue(index, 0);
    public readonly float GetParam1(int index) => GetValue(index, 1);
    public readonly float GetParam2(int index) => GetValue(index, 2);
    public readonly float GetParam3(int index) => GetValue(index, 3);
    public readonly float GetParam4(int index) => GetValue(index, 4);

    public readonly KySkillParamGrowth.Parameter GetSkillParameter(int index) => new()
    {
        skillType = GetSkillId(index),
        param1 = GetParam1(index),
        param2 = GetParam2(index),
        param3 = GetParam3(index),
        param4 = GetParam4(index),
    };

    public readonly bool ContainEffectId(int id) => IndexOfEffect(id) >= 0;
    public readonly bool ContainEffectId(MASTER_CARD_ID id) => ContainEffectId((int)id);

    /// <summary>The first effect with that code; -1 when there is none.</summary>
    public readonly int IndexOfEffect(int id)
    {
        for (int index = 0; index < GetParamNum(); index++)
            if (GetSkillId(index) == id) return index;
        return -1;
    }

    public readonly bool HasAttr(ATK_ATTR flag) => (attr & flag) != 0;
    public readonly bool HasAttr_2(ATK_ATTR_2 flag) => (attr2 & flag) != 0;

    public void SetAndFixOverflowPower(float aPower) => power = KyBattleUtility.FixOverflow(aPower);

    /// <summary>At least 1.</summary>
    public void SetAndClampPower(float aPower) => power = Math.Max(1, KyBattleUtility.FixOverflow(aPower));

    public void SetAndClampPowerFailure(float aPower) => powerFailure = Math.Max(1, KyBattleUtility.FixOverflow(aPower));

    /// <summary>Becomes a copy of the other that shares no list with it.</summary>
    public void Clone(ref AttackParam from, CloneRule rule)
    {
        AttackParam source = from;
        this = source;
        param = rule == CloneRule.ALL_COPY && source.param is not null ? [.. source.param] : null;
        protectHeros = source.protectHeros is null ? null : [.. source.protectHeros];
        protectPowers = source.protectPowers is null ? null : [.. source.protectPowers];
        protectPowerRates = source.protectPowerRates is null ? null : [.. source.protectPowerRates];
    }

    public void CopyParam(ref AttackParam from) => param = from.param is null ? [] : [.. from.param];

    /// <summary>What a lasting field does at each of its intervals, in the name of the attack that has laid it.</summary>
    public static AttackParam OfField(ref AttackParam from)
    {
        var attack = new AttackParam
        {
            owner = from.owner,
            sender = from.sender,
            attr_ratio = from.attr_ratio,
            attr = ATK_ATTR.DOT,
            card_id = from.card_id,
        };
        attack.CopySkillSourceTypeAttr(ref from);
        attack.CopyParam(ref from);
        return attack;
    }

    public void CopySkillSourceTypeAttr(ref AttackParam from)
    {
        attr |= from.attr & (ATK_ATTR.SPECIAL | ATK_ATTR.SKILL | ATK_ATTR.HERO_ACTION);
        attr2 |= from.attr2 & ATK_ATTR_2.HERO_PASSIVE;
    }

    /// <summary>Marks the attack as one of that kind of skill.</summary>
    public void AddSkillSourceType(ESkillSourceType source)
    {
        if (source == ESkillSourceType.Passive) attr2 |= ATK_ATTR_2.HERO_PASSIVE;
        else if (source == ESkillSourceType.Special) attr |= ATK_ATTR.SPECIAL;
        else if (source == ESkillSourceType.HeroAction) attr |= ATK_ATTR.HERO_ACTION;
        else if (source == ESkillSourceType.Card) attr |= ATK_ATTR.SKILL;
    }

    public readonly ESkillSourceType GetSkillSourceType()
    {
        if (HasAttr_2(ATK_ATTR_2.HERO_PASSIVE)) return ESkillSourceType.Passive;
        if (HasAttr(ATK_ATTR.SPECIAL)) return ESkillSourceType.Special;
        if (HasAttr(ATK_ATTR.HERO_ACTION)) return ESkillSourceType.HeroAction;
        return HasAttr(ATK_ATTR.SKILL) ? ESkillSourceType.Card : ESkillSourceType.None;
    }

    private readonly float GetValue(int index, int place) => index >= 0 && index < GetParamNum() ? param![index * Stride + place] : 0;
}

/// <summary>An attack that is tried again in the next frame.</summary>
public struct ReservedAttackParam
{
    public AttackParam attackParam;
    public bool isWeak, isMuteki;
}
