namespace Vandrix;

/// <summary>What cards and heroes do in battle.</summary>
public sealed class KyMasterDataCardSkill : MasterTable<KyMasterDataCardSkill, KyMasterDataCardSkillList>
{
    public KyMasterDataCardSkillRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card_Skill";
}

public sealed class KyMasterDataCardSkillList : MasterList<KyMasterDataCardSkillRecord>
{
    private readonly RowIndex<int, KyMasterDataCardSkillRecord> m_byId = new(static row => row.id);

    public KyMasterDataCardSkillRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

/// <summary>A skill. Everybody shares its row: who changes something takes a copy.</summary>
public sealed class KyMasterDataCardSkillRecord : MasterRecord
{
    /// <summary>Cards have the named skills; hero skills count from 5000, passive skills from 6000, hero actions from 7000.</summary>
    [Id, Names(typeof(MASTER_CARD_ID), "CS_")] public int id;

    [TextOf(TEXT_GROUP_INDEX.CARD)] public int text_name, text_info;
    [Names(typeof(MASTER_CARD_ID), "SKILL_TYPE_")] public int skill_filter_type;
    [Names(typeof(MASTER_CARD_ID), "SORT_TYPE_")] public int skill_sort_type;

    /// <summary>How long the hero prepares.</summary>
    [Names(typeof(MASTER_CARD_ID), "STATE_SKILL_EVENT_")] public int start_state = (int)MASTER_CARD_ID.STATE_SKILL_EVENT_NONE;
    [Names(typeof(MASTER_CARD_ID), "STATE_")] public int skill_state;

    /// <summary>The effects' names go on with these.</summary>
    public string file = "", file_hit = "";

    /// <summary>How the effects are called: 0 as those of all, 1 to 3 in one of three ways of a hero's own.</summary>
    [Between(0, 3)] public int is_hero_fx;

    [Names(typeof(MASTER_HERO_ID), "AREA_")] public int area_shape;
    public float area_length_min, area_length_max;

    /// <summary>The shape's further measures: of a fan the whole angle, of a square the width.</summary>
    public float area_param2, area_param3, area_active;

    [Names(typeof(MASTER_CARD_ID), "FROM_")] public int effect_type = (int)MASTER_CARD_ID.FROM_HERO;

    /// <summary>Seconds before the first hit and from there to the last one, if the effect itself hits.</summary>
    public float effect_delay, effect_time;
    public int effect_count;

    [Names(typeof(MASTER_CARD_ID), "TARGET_")] public int target = (int)MASTER_CARD_ID.TARGET_NONE;

    /// <summary>Of buffs in one category only the strongest counts.</summary>
    [Names(typeof(MASTER_CARD_ID), "CATEGORY_")] public int category;

    /// <summary>What it does, up to three things. The values mean something else for each; the first two grow.</summary>
    [Names(typeof(MASTER_CARD_ID))] public int skill_type1;
    public float skill_type1_param1_min, skill_type1_param1_max, skill_type1_param2_min, skill_type1_param2_max;
    public float skill_type1_param3, skill_type1_param4;

    [Names(typeof(MASTER_CARD_ID))] public int skill_type2;
    public float skill_type2_param1_min, skill_type2_param1_max, skill_type2_param2_min, skill_type2_param2_max;
    public float skill_type2_param3, skill_type2_param4;

    [Names(typeof(MASTER_CARD_ID))] public int skill_type3;
    public float skill_type3_param1_min, skill_type3_param1_max, skill_type3_param2_min, skill_type3_param2_max;
    public float skill_type3_param3, skill_type3_param4;

    /// <summary>For hero skills: other clients put the hero where it began and turn it as it was.</summary>
    public bool reset_rotate_flg;

    public string Name() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.CARD, text_name);
    public string Info() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.CARD, text_info);

    public string CastTime() => KyMasterDataText.GetText((MASTER_CARD_ID)start_state switch
    {
        MASTER_CARD_ID.STATE_SKILL_EVENT_SHORT => TEXT_ID_MAIN.TX_MAIN_SHORT,
        MASTER_CARD_ID.STATE_SKILL_EVENT_LONG => TEXT_ID_MAIN.TX_MAIN_LONG,
        _ => TEXT_ID_MAIN.TX_MAIN_EMPTY,
    });

    /// <param name="aIndex">from 1</param>
    public int GetSkillType(int aIndex) => aIndex switch { 1 => skill_type1, 2 => skill_type2, 3 => skill_type3, _ => 0 };

    public bool IsHeroFx() => is_hero_fx == 1;
    public bool IsHeroFx2() => is_hero_fx == 2;
    public bool IsHeroFx3() => is_hero_fx == 3;

    /// <param name="filterType">a kind, or one of those that stand for several</param>
    public bool IsMatchSkillFilterType(int filterType)
    {
        if (filterType == 0 || skill_filter_type == 0) return false;
        return (MASTER_CARD_ID)filterType switch
        {
            MASTER_CARD_ID.SKILL_TYPE_EXT_ALL => true,
            MASTER_CARD_ID.SKILL_TYPE_EXT_BASIC_ATTACK =>
                (MASTER_CARD_ID)skill_filter_type is MASTER_CARD_ID.SKILL_TYPE_ATTACK or MASTER_CARD_ID.SKILL_TYPE_EX_ATTACK,
            MASTER_CARD_ID.SKILL_TYPE_EXT_EXCEPT_GUARD => skill_filter_type != (int)MASTER_CARD_ID.SKILL_TYPE_GUARD,
            _ => skill_filter_type == filterType,
        };
    }

    /// <param name="state">a state, or one of those that stand for several</param>
    public bool IsMatchSkillState(int state)
    {
        if (state == 0 || skill_state == 0) return false;
        return (MASTER_CARD_ID)state switch
        {
            MASTER_CARD_ID.STATE_EXT_ALL => true,
            MASTER_CARD_ID.STATE_EXT_BASIC_ATTACK => (MASTER_CARD_ID)skill_state
                is MASTER_CARD_ID.STATE_FRONTATTACK00 or MASTER_CARD_ID.STATE_FRONTATTACK01 or MASTER_CARD_ID.STATE_AREAATTACK or MASTER_CARD_ID.STATE_LONGATTACK,
            _ => skill_state == state,
        };
    }

    /// <summary>A passive skill that works for as long as the game runs.</summary>
    public bool IsPermanencePassiveSkillId() => PassiveKind.Of(id)?.When == PassiveKind.Condition.Running;

    public bool IsTargetMeAndHasPrepare() => id == (int)MASTER_CARD_ID.CS_SURPRISE_BOX;

    public KyMasterDataCardSkillRecord createCopy() => (KyMasterDataCardSkillRecord)MemberwiseClone();
}
