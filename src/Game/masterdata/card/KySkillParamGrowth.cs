namespace Vandrix;

/// <summary>A skill as its owner has it: its area and the values of its effects, grown to the owner's level once and for all.</summary>
public sealed class KySkillParamGrowth : YbDisposable
{
    /// <summary>Whom the skill belongs to; other clients find it by this number.</summary>
    public enum Type
    {
        None,

        /// <summary>A card of the deck, found by the card's id.</summary>
        Card,

        /// <summary>Nobody: a row as it stands, found by its id.</summary>
        Skill,
        HeroSkill, HeroPassive, HeroAction,
    }

    /// <summary>One effect of a skill.</summary>
    public struct Parameter
    {
        public int skillType;
        public float param1, param2, param3, param4;

        public void Set(int aType, float aParam1, float aParam2, float aParam3, float aParam4) =>
            (skillType, param1, param2, param3, param4) = (aType, aParam1, aParam2, aParam3, aParam4);
    }

    /// <summary>The row; none until one is set.</summary>
    public KyMasterDataCardSkillRecord? m_mdCardSkillRecordLink;

    public int m_dataId;
    private int m_level, m_growthType;
    public Type m_skillType;
    private float m_areaRange, m_skill01Param01, m_skill01Param02, m_skill02Param01, m_skill02Param02, m_skill03Param01, m_skill03Param02;

    public KyMasterDataCardSkillRecord? SkillParamLink => m_mdCardSkillRecordLink;
    public int Level => m_level;
    public int GrowthType => m_growthType;
    public Type SkillType => m_skillType;

    /// <summary>Tells skills of one type apart.</summary>
    public int DataId => m_dataId;

    public float AreaRange => m_areaRange;
    public float Skill01Param01 => m_skill01Param01;
    public float Skill01Param02 => m_skill01Param02;
    public float Skill01Param03 => Row.skill_type1_param3;
    public float Skill01Param04 => Row.skill_type1_param4;
    public float Skill02Param01 => m_skill02Param01;
    public float Skill02Param02 => m_skill02Param02;
    public float Skill02Param03 => Row.skill_type2_param3;
    public float Skill02Param04 => Row.skill_type2_param4;
    public float Skill03Param01 => m_skill03Param01;
    public float Skill03Param02 => m_skill03Param02;
    public float Skill03Param03 => Row.skill_type3_param3;
    public float Skill03Param04 => Row.skill_type3_param4;
    public bool ResetRotateFlg => Row.reset_rotate_flg;

    private KyMasterDataCardSkillRecord Row => m_mdCardSkillRecordLink ?? throw new InvalidOperationException("No skill is set.");

    /// <summary>Takes a row without its growing values.</summary>
    public void SetParam(KyMasterDataCardSkillRecord? aSkillParamLink) =>
        (m_mdCardSkillRecordLink, m_skillType, m_dataId) = (aSkillParamLink, Type.Skill, aSkillParamLink?.id ?? 0);

    /// <param name="aGrowthType">a row of <see cref="KyMasterDataHeroLevel"/></param>
    /// <param name="aCardId">0 for what is no card's</param>
    public void SetParamAndCalcGrowth(KyMasterDataCardSkillRecord? aSkillParamLink, int aLevel, int aGrowthType, Type aType, int aCardId)
    {
        m_mdCardSkillRecordLink = aSkillParamLink;
        m_level = aLevel;
        m_growthType = aGrowthType;
        m_skillType = aType;
        m_dataId = aCardId;
        if (aSkillParamLink is not { } row) return;
        float ratio = KyMasterDataHeroLevel.GetRatioByIdLevel(aGrowthType, aLevel);
        m_areaRange = KyGameUtility.CalcGrowthParamFloat(row.area_length_min, row.area_length_max, ratio);
        m_skill01Param01 = KyGameUtility.CalcGrowthParamFloat(row.skill_type1_param1_min, row.skill_type1_param1_max, ratio);
        m_skill01Param02 = KyGameUtility.CalcGrowthParamFloat(row.skill_type1_param2_min, row.skill_type1_param2_max, ratio);
        m_skill02Param01 = KyGameUtility.CalcGrowthParamFloat(row.skill_type2_param1_min, row.skill_type2_param1_max, ratio);
        m_skill02Param02 = KyGameUtility.CalcGrowthParamFloat(row.skill_type2_param2_min, row.skill_type2_param2_max, ratio);
        m_skill03Param01 = KyGameUtility.CalcGrowthParamFloat(row.skill_type3_param1_min, row.skill_type3_param1_max, ratio);
        m_skill03Param02 = KyGameUtility.CalcGrowthParamFloat(row.skill_type3_param2_min, row.skill_type3_param2_max, ratio);
    }

    public bool IsValid() => m_mdCardSkillRecordLink is not null;

    /// <param name="aSkillIndex">from 0, unlike <see cref="KyMasterDataCardSkillRecord.GetSkillType"/></param>
    public int GetSkillId(int aSkillIndex) => aSkillIndex is >= 0 and < KyGameDefine.SKILL_TYPE_MAX ? Row.GetSkillType(aSkillIndex + 1) : 0;

    /// <inheritdoc cref="GetSkillParam(int, ref Parameter)"/>
    public bool GetSkillParam(
        int aSkillIndex, ref int aSkillType, ref float aParam01, ref float aParam02, ref float aParam03, ref float aParam04)
    {
        var effect = new Parameter();
        if (!GetSkillParam(aSkillIndex, ref effect)) return false;
        aSkillType = effect.skillType;
        aParam01 = effect.param1;
        aParam02 = effect.param2;
        aParam03 = effect.param3;
        aParam04 = effect.param4;
        return true;
    }

    /// <inheritdoc cref="GetSkillParam(int, ref Parameter)"/>
    public bool GetSkillParam(int aSkillIndex, ref int aSkillType, ref float aParam01, ref float aParam02)
    {
        var effect = new Parameter();
        if (!GetSkillParam(aSkillIndex, ref effect)) return false;
        (aSkillType, aParam01, aParam02) = (effect.skillType, effect.param1, effect.param2);
        return true;
    }

    /// <param name="aSkillIndex">from 0</param>
    /// <returns>whether there is such an effect; if not, nothing changes</returns>
    public bool GetSkillParam(int aSkillIndex, ref Parameter aParam)
    {
        switch (aSkillIndex)
        {
            case 0:
                aParam.Set(Row.skill_type1, m_skill01Param01, m_skill01Param02, Row.skill_type1_param3, Row.skill_type1_param4);
                return true;
            case 1:
                aParam.Set(Row.skill_type2, m_skill02Param01, m_skill02Param02, Row.skill_type2_param3, Row.skill_type2_param4);
                return true;
            case 2:
                aParam.Set(Row.skill_type3, m_skill03Param01, m_skill03Param02, Row.skill_type3_param3, Row.skill_type3_param4);
                return true;
            default:
                return false;
        }
    }

    protected override void _onDisposeManaged()
    {
        m_mdCardSkillRecordLink = null;
        base._onDisposeManaged();
    }
}
