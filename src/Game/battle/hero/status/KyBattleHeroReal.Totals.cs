namespace Vandrix;

public sealed partial class KyBattleHeroReal
{
    private const int DeckSlots = 4;

    private float m_totalDefense, m_totalAttack, m_totalAttackSpeedRatio, m_totalSpeedRatio, m_totalAttributeRatio;
    private int m_totalLife;
    private float m_totalAttackRangeRatio, m_totalDashAttackPush, m_totalSkillPower, m_paramSkillPower;
    private float m_totalCoolTimeRatio, m_totalHeroSkillGaugeRatio, m_totalCaptureSpeedRatio;
    private float m_totalDefenseFireRatio, m_totalDefenseWaterRatio, m_totalDefenseWoodRatio;
    private float m_totalStunTimeRatio, m_totalSilentTimeRatio, m_totalPoisonTimeRatio;
    private float m_customAttributeRatio;

    public float TotalDefense => m_totalDefense;
    public float TotalAttack => m_totalAttack;
    public float TotalAttackSpeedRatio => m_totalAttackSpeedRatio;
    public float TotalSpeedRatio => m_totalSpeedRatio;
    public float TotalAttributeRatio => m_totalAttributeRatio;
    public int TotalLife => m_totalLife;
    public float TotalAttackRangeRatio => m_totalAttackRangeRatio;
    public float TotalDashAttackPush => m_totalDashAttackPush;

    /// <summary>The time in which the hero skill's gauge fills.</summary>
    public float TotalSkillPower => m_totalSkillPower;

    /// <summary>The same without the battle's rule.</summary>
    public float ParamSkillPower => m_paramSkillPower;
    public float TotalCoolTimeRatio => m_totalCoolTimeRatio;
    public float TotalHeroSkillGaugeRatio => m_totalHeroSkillGaugeRatio;
    public float TotalCaptureSpeedRatio => m_totalCaptureSpeedRatio;
    public float TotalDefenseFireRatio => m_totalDefenseFireRatio;
    public float TotalDefenseWaterRatio => m_totalDefenseWaterRatio;
    public float TotalDefenseWoodRatio => m_totalDefenseWoodRatio;
    public float TotalStunTimeRatio => m_totalStunTimeRatio;
    public float TotalSilentTimeRatio => m_totalSilentTimeRatio;
    public float TotalPoisonTimeRatio => m_totalPoisonTimeRatio;

    /// <summary>What the battle's rule alone makes of the attributes' damage.</summary>
    public float CustomAttributeRatio => m_customAttributeRatio;

    /// <summary>A further row of the hero skill, at the hero's level.</summary>
    public KySkillParamGrowth GrowAsHeroSkill(KyMasterDataCardSkillRecord record)
    {
        var growth = new KySkillParamGrowth();
        Grow(growth, record, KySkillParamGrowth.Type.HeroSkill);
        return growth;
    }

    private static void Multiply(ref float total, double ratio) => total = (float)Math.Clamp(total * ratio, float.MinValue, float.MaxValue);
    private static void Multiply(ref int total, double ratio) => total = int.CreateSaturating(total * ratio);

    /// <summary>A rule's value as a ratio: one that is not set changes nothing.</summary>
    private static double IfSet(float value) => value > 0 ? value : 1;

    private bool _setupStatus()
    {
        if (m_heroRealLink is null) return false;
        _calcHeroGrownStatus();
        _calcMedalStatus();
        _calcCustomRule();
        _setupParamGrowth();
        return true;
    }

    private void _calcHeroGrownStatus()
    {
        float life = 0, defence = 0, attack = 0;
        for (int slot = 0; slot < DeckSlots; slot++)
        {
            if (m_cardDeckLink?.GetCardReal(slot, true) is not { } card || !card.UseBattleSystem()) continue;
            life += card.CardParamGrowth.Life;
            defence += card.CardParamGrowth.Deffence;
            attack += card.CardParamGrowth.Attack;
        }
        KyMasterDataHeroRecord record = HeroRecordLink;
        KyMasterDataUtility.HeroParam grown = KyMasterDataUtility.GetHeroParam(record, m_heroLevel);
        m_totalLife = int.CreateSaturating(life * grown.Life);
        m_totalDefense = defence * grown.Defence;
        m_totalAttack = attack * grown.Attack;
        m_totalSpeedRatio = grown.MoveSpeed;
        m_totalSkillPower = m_paramSkillPower = grown.SkillPow;
        m_totalAttackSpeedRatio = record.at_speed_min;
        m_totalAttackRangeRatio = record.at_area_length_min;
        m_totalDashAttackPush = record.dash_attack_push_pow;
        m_totalAttributeRatio = record.at_attr_ratio;
        m_totalCoolTimeRatio = m_totalHeroSkillGaugeRatio = m_totalCaptureSpeedRatio = 1;
        m_totalDefenseFireRatio = m_totalDefenseWaterRatio = m_totalDefenseWoodRatio = 1;
        m_totalStunTimeRatio = m_totalSilentTimeRatio = m_totalPoisonTimeRatio = 1;
        m_customAttributeRatio = 1;
    }

    private void _calcMedalStatus()
    {
        if (_getCustomRule() is { isInvalidMedalEffect: true }) return;
        var medals = new KyHeroMedalParam();
        medals.CalcHeroMedalParam(HeroRealLink.HeroInfo.costumeNo, HeroRealLink.HeroInfo.medalList);
        foreach (int type in medals.MedalTypes) ApplyMedal((MASTER_HERO_ID)type, medals.Get(type));
    }

    private void ApplyMedal(MASTER_HERO_ID type, float ratio)
    {
        switch (type)
        {
            case MASTER_HERO_ID.MEDAL_TYPE_ATTACK: Multiply(ref m_totalAttack, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_DEFENCE: Multiply(ref m_totalDefense, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_LIFE_LIMIT: Multiply(ref m_totalLife, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_SPEED: Multiply(ref m_totalSpeedRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_COOL_DOWN: Multiply(ref m_totalCoolTimeRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_HERO_SKILL_GAUGE: Multiply(ref m_totalHeroSkillGaugeRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_CAPTURE: Multiply(ref m_totalCaptureSpeedRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_DEFENCE_FIRE: Multiply(ref m_totalDefenseFireRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_DEFENCE_WATER: Multiply(ref m_totalDefenseWaterRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_DEFENCE_WOOD: Multiply(ref m_totalDefenseWoodRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_STAN_TIME: Multiply(ref m_totalStunTimeRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_SILENT_TIME: Multiply(ref m_totalSilentTimeRatio, ratio); break;
            case MASTER_HERO_ID.MEDAL_TYPE_POISON_TIME: Multiply(ref m_totalPoisonTimeRatio, ratio); break;
        }
    }

    private void _calcCustomRule()
    {
        if (_getCustomRule() is not { } rule) return;
        Multiply(ref m_totalAttributeRatio, IfSet(rule.attributeDamage));
        ApplyRule(rule.heroSkillPower, rule.heroAttack, rule.heroDefence, rule.heroLife);
        Multiply(ref m_customAttributeRatio, IfSet(rule.attributeDamage));
        Multiply(ref m_totalStunTimeRatio, 1 / IfSet(rule.resistStunRatio));
        switch ((MASTER_HERO_ID)HeroRecordLink.hero_type)
        {
            case MASTER_HERO_ID.HERO_ATTACKER:
                ApplyRule(rule.attackerSkillPower, rule.attackerAttack, rule.attackerDefence, rule.attackerLife);
                break;
            case MASTER_HERO_ID.HERO_DEFENDER:
                ApplyRule(rule.tankSkillPower, rule.tankAttack, rule.tankDefence, rule.tankLife);
                break;
            case MASTER_HERO_ID.HERO_GUNNER:
                ApplyRule(rule.gunnerSkillPower, rule.gunnerAttack, rule.gunnerDefence, rule.gunnerLife);
                break;
            case MASTER_HERO_ID.HERO_SPRINTER:
                ApplyRule(rule.sprinterSkillPower, rule.sprinterAttack, rule.sprinterDefence, rule.sprinterLife);
                break;
        }
    }

    private void ApplyRule(float skillPower, float attack, float defence, float life)
    {
        Multiply(ref m_totalSkillPower, 1 / IfSet(skillPower));
        Multiply(ref m_totalAttack, IfSet(attack));
        Multiply(ref m_totalDefense, IfSet(defence));
        Multiply(ref m_totalLife, IfSet(life));
    }

    private void _setupParamGrowth()
    {
        Grow(m_heroSpecialParamGrowth, HeroRealLink.HeroSpecialRecordLink, KySkillParamGrowth.Type.HeroSkill);
        Grow(m_heroPassiveParamGrowth, HeroRealLink.HeroPassiveRecordLink, KySkillParamGrowth.Type.HeroPassive);
        Grow(m_heroActionParamGrowth, HeroRealLink.HeroActionRecordLink, KySkillParamGrowth.Type.HeroAction);
    }

    private void Grow(KySkillParamGrowth growth, KyMasterDataCardSkillRecord? record, KySkillParamGrowth.Type type) =>
        growth.SetParamAndCalcGrowth(record, m_heroLevel, HeroRecordLink.at_growth, type, 0);
}
