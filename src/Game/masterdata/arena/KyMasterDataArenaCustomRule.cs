/*
 * Holds the rules of battles as rows, where each row is one rule and rows with the same id form a
 * list. The table answers what a list says about team size, which the enjoy arenas ask through
 * their rule_list. After loading, each row gathers its numbered option fields into one list, so
 * readers need not go through the fields themselves.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>Fixed lists of battle rules. The rows with one id make a list.</summary>
public sealed class KyMasterDataArenaCustomRule : MasterTable<KyMasterDataArenaCustomRule, KyMasterDataArenaCustomRuleList>
{
    /// <summary>
    /// A new list for each call, empty if the id is unknown.
    /// </summary>
    public List<KyMasterDataArenaCustomRuleRecord> GetRuleListById(int ruleListId) => Rows.recordList.FindAll(row => row.id == ruleListId);

    /// <summary>
    /// True if any team size row of the list says 2; an unknown id gives false.
    /// </summary>
    public bool Is2on2(int ruleListId)
    {
        foreach (KyMasterDataArenaCustomRuleRecord row in Rows.recordList)
            if (row.id == ruleListId && row.IsTeamSize && row.param == 2) return true;
        return false;
    }

    /// <summary>
    /// The first team size row decides. A list whose row has param 2 gives 2; a list without such a
    /// row, or an unknown id, gives the usual number.
    /// </summary>
    public int GetTeamMembers(int ruleListId)
    {
        foreach (KyMasterDataArenaCustomRuleRecord row in Rows.recordList)
            if (row.id == ruleListId && row.IsTeamSize) return (int)row.param;
        return KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM;
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Arena_Custom_Rule";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        // Rows may already have been read by LoadFromJson; reading them again does no harm, as
        // ReadOptions starts by clearing.
        if (aIsSuccess) Rows.recordList.ForEach(static row => row.ReadOptions());
    }
}

public sealed class KyMasterDataArenaCustomRuleList : MasterList<KyMasterDataArenaCustomRuleRecord>
{
    public override void LoadFromJson(string aJsonTxt)
    {
        base.LoadFromJson(aJsonTxt);
        // Only after the base call do the rows exist with their fields filled.
        recordList.ForEach(static row => row.ReadOptions());
    }
}

public sealed class KyMasterDataArenaCustomRuleRecord : MasterRecord
{
    /// <summary>The fields below that are not 0.</summary>
    [NotInTemplate] public List<int> options = [];

    /// <summary>That of the list.</summary>
    [Id, Names(typeof(MASTER_ARENA_ID), "CUSTOM_")] public int id;

    [Id, Names(typeof(common.BattleRegulation.RegulationType))] public int type;
    public float param;

    /// <summary>What the rule bars, such as heroes.</summary>
    public int
        option01, option02, option03, option04, option05, option06, option07, option08, option09, option10,
        option11, option12, option13, option14, option15, option16, option17, option18, option19, option20,
        option21, option22, option23, option24, option25, option26, option27, option28, option29, option30,
        option31, option32, option33, option34, option35, option36, option37, option38, option39, option40,
        option41, option42, option43, option44, option45, option46, option47, option48, option49, option50;

    internal bool IsTeamSize => type == (int)common.BattleRegulation.RegulationType.TEAM_MEMBERS;

    /// <summary>
    /// Adds to the same list that GetOptions hands out, so a caller who changes that list changes
    /// the record.
    /// </summary>
    public void AddOption(int option) => options.Add(option);
    public List<int> GetOptions() => options;

    /// <summary>
    /// Keeps the order but not the positions: option01 = 5, option02 = 0 and option03 = 9 give the
    /// list 5, 9.
    /// </summary>
    public void ReadOptions()
    {
        options.Clear();
        // An option field added to the record must be added here as well, or it never reaches the
        // list.
        ReadOnlySpan<int> all =
        [
            option01, option02, option03, option04, option05, option06, option07, option08, option09, option10,
            option11, option12, option13, option14, option15, option16, option17, option18, option19, option20,
            option21, option22, option23, option24, option25, option26, option27, option28, option29, option30,
            option31, option32, option33, option34, option35, option36, option37, option38, option39, option40,
            option41, option42, option43, option44, option45, option46, option47, option48, option49, option50,
        ];
        foreach (int option in all)
            if (option != 0) AddOption(option);
    }
}
