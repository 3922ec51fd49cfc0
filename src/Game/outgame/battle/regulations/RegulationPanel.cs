/*
 * Builds an item for each master rule and fills the rows from the rule list that the player has
 * selected. SetCustomRegulation settles what may be edited, adjusts the rules themselves, and only
 * then copies them into the items and draws the rows. After an edit a row calls OnChanged, which
 * draws the conquest clock again when the team size has changed.
 */
using common;
using Main.Common;
using static common.BattleRegulation;
using static Main.CacheData.ObservableUserData;

namespace Main.Battle.Common;

/// <summary>The rows of all rules. They stand in the template, each waiting for the rule of its type.</summary>
public sealed class RegulationPanel : PreInstantiatePanel<RegulationRow, RegulationItem>
{
    private const int LargeTeam = 5;

    /// <summary>The battle will be on a stage that a player has built.</summary>
    private bool m_isOnBuiltStage;

    private static BattleRegulationList Rules => BattleRegulationHolderCurrent.BattleRegulationListWork();

    public void MakeDataSource() =>
        DataSource = KyMasterDataCustomRule.Instance.GetRecordList().ConvertAll(static row => new RegulationItem(row));
    public void ClearDataSource() => DataSource = [];

    /// <summary>Shows the list that the player has chosen, to be edited.</summary>
    public void SetCustomRegulation(EBattleRegulationEditType editType)
    {
        // The items outlive a change of tab. RegulationView empties the source when the edit type
        // changes, so steps that FixTeamSize narrowed for one type are not carried to another.
        if (DataSource.Count == 0) MakeDataSource();
        m_isOnBuiltStage = editType == EBattleRegulationEditType.StageMaker
            || (editType == EBattleRegulationEditType.Custom && KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage);
        bool isOfficialRule = BattleRegulationHolderCurrent.SelectedIndex == BattleRegulationHolder.OFFICIAL_INDEX;
        foreach (RegulationItem item in DataSource)
        {
            BattleRegulation rule = GetBattleRegulationByType(item.type);
            item.editable = !isOfficialRule || KyMasterDataCustomRule.Instance.GetRecordByType(item.type)!.competition_editable == 1;
            // Has to follow the line above, because it overwrites editable for the team size.
            if (rule.type == RegulationType.TEAM_MEMBERS && editType != EBattleRegulationEditType.Compe) FixTeamSize(item, rule, editType);
            if (rule is { type: RegulationType.HERO_LIMITED, enabled: true } && isOfficialRule) AddOfficialBans(rule);
            item.hiddenCompe = item.invalidCompe && editType == EBattleRegulationEditType.Compe;
        }
        // Read copies values out of the rules, so every adjustment of the rules has to come before
        // it, or the rows would show the old values.
        ConquestClock.Suit(Rules, m_isOnBuiltStage);
        DataSource.ForEach(Read);
        UpdateItems();
    }

    /// <summary>The player has changed a rule, on which another one may depend.</summary>
    public void OnChanged(RegulationItem changed)
    {
        if (changed.type == (int)RegulationType.TIME_AFTER_CONQUERED) ConquestClock.Leave(Rules);
        if (changed.type != (int)RegulationType.TEAM_MEMBERS) return;
        ConquestClock.Suit(Rules, m_isOnBuiltStage);
        RegulationRow clock = components.Find(static row => row.Rule == RegulationType.TIME_AFTER_CONQUERED)!;
        Read(clock.Item);
        clock.SetData(clock.Item);
    }

    public override void UpdateItems()
    {
        // SetData switches hidden rows off, so inactive ones are looked up too. The groups come
        // last, as their heads read the items of their children.
        components = [.. GetComponentsInChildren<RegulationRow>(includeInactive: true)];
        base.UpdateItems();
        foreach (RegulationComponentParent group in GetComponentsInChildren<RegulationComponentParent>(includeInactive: true))
            group.SetToggleStatusByChildren();
    }

    private static void Read(RegulationItem item)
    {
        BattleRegulation rule = GetBattleRegulationByType(item.type);
        item.available = rule.enabled;
        item.selectedValue = rule.ToFloatValue();
        item.options = rule.options;
    }

    /// <summary>The stage decides how large the teams are. Only a player's own stage may offer a choice.</summary>
    private void FixTeamSize(RegulationItem item, BattleRegulation rule, EBattleRegulationEditType editType)
    {
        const int Usual = KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM;
        bool isOwnStage = editType == EBattleRegulationEditType.StageMaker;
        item.editable = isOwnStage && KyStageMakerUtility.IsEnable5vs5And7Portal();
        if (item.editable) item.values = [Usual, LargeTeam];
        rule.enabled = true;
        // A chosen five is kept where the choice is offered. Other values are replaced: by the
        // usual size on a built stage, else by the stage record's size, or the usual one if there
        // is no record.
        if (item.editable && rule.valueInt == LargeTeam) return;
        rule.valueInt = m_isOnBuiltStage
            ? Usual
            : KyMasterDataArenaStageInfo.GetById(MainViewArgs.Instance.StageId)?.team_members ?? Usual;
    }

    /// <summary>
    /// Except leaves out heroes that the rule already bars, so showing the official list again adds
    /// none twice. ToList ends the query before AddRange changes the list that it compares with.
    /// </summary>
    private static void AddOfficialBans(BattleRegulation rule) => rule.options.AddRange(KyMasterDataArenaCustomRule.Instance
        .GetRuleListById((int)MASTER_ARENA_ID.CUSTOM_OFFICIAL_HERO_LIMITED)
        .SelectMany(static row => row.options)
        .Except(rule.options)
        .ToList());
}
