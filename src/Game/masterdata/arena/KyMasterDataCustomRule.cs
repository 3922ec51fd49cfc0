using System.Reactive;

namespace Vandrix;

/// <summary>The rules that players can set for a battle, and the values that each of them can have.</summary>
public sealed class KyMasterDataCustomRule : MasterTable<KyMasterDataCustomRule, KyMasterDataCustomRuleList>
{
    public List<KyMasterDataCustomRuleRecord> GetRecordList() => Rows.recordList;
    public KyMasterDataCustomRuleRecord? GetRecordByType(int type) => Rows.Find(type);

    /// <summary>Every rule, switched off. The list is the caller's.</summary>
    public common.BattleRegulationList GetDefaultBattleRegulationList() => Regulations(static row => (false, row.DefaultValue()));

    /// <summary>Every rule; those of competitions are switched on. The list is the caller's.</summary>
    public common.BattleRegulationList GetOffitialBattleRegulationList() =>
        Regulations(static row => row.HasCompetitionValue() ? (true, row.CompetitionValue()) : (false, row.DefaultValue()));

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Custom_Rule";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (aIsSuccess) Rows.recordList.ForEach(static row => row.ValuesToList());
    }

    private static common.BattleRegulationList Regulations(Func<KyMasterDataCustomRuleRecord, (bool IsOn, float Value)> of)
    {
        var list = new common.BattleRegulationList();
        foreach (KyMasterDataCustomRuleRecord row in Rows.recordList)
        {
            (bool isOn, float value) = of(row);
            var regulation = new common.BattleRegulation { type = (common.BattleRegulation.RegulationType)row.type, enabled = isOn };
            BattleRegulation_Extensions.SetValue(regulation, value);        // may switch the rule on by itself
            list.regulations.Add(regulation);
        }
        return list;
    }
}

public sealed class KyMasterDataCustomRuleList : MasterList<KyMasterDataCustomRuleRecord>
{
    private readonly RowIndex<int, KyMasterDataCustomRuleRecord> m_byType = new(static row => row.type);

    public KyMasterDataCustomRuleRecord? Find(int type) => m_byType.Find(recordList, type);

    public override void LoadFromJson(string aJsonTxt)
    {
        base.LoadFromJson(aJsonTxt);
        recordList.ForEach(static row => row.ValuesToList());
    }
}

public sealed class KyMasterDataCustomRuleRecord : MasterRecord
{
    /// <summary>What players choose from: the fields below that are not negative.</summary>
    [NotInTemplate] public List<float> values = [];

    [Id] public int id;
    [Names(typeof(common.BattleRegulation.RegulationType))] public int type;
    [TextOf(TEXT_GROUP_INDEX.MAIN)] public int label;

    /// <summary>How a value is written: {0} stands for it. Switches show none.</summary>
    public string formatter = "";

    /// <summary>Takes the formatter's place where the unit has a name of its own in each language.</summary>
    [TextOf(TEXT_GROUP_INDEX.MAIN)] public int formatter_text;

    /// <summary>Where in the list of values the usual one stands; negative: players do not see the rule.</summary>
    [Between(-1, 19)] public int default_idx;

    /// <summary>The same for competitions; negative: they do not have the rule.</summary>
    [Between(-1, 19)] public int competition_idx = -1;

    /// <summary>Players may change the rule although it is that of competitions.</summary>
    [Flag] public int competition_editable;

    /// <summary>Not shown for competitions, or in the lobby.</summary>
    [Flag] public int invalid_compe, invalid_lounge;

    public float
        value00 = -1, value01 =
            -1, value02 = -1, value03 = -1, value04 = -1, value05 = -1, value06 = -1, value07 = -1, value08 = -1, value09 = -1,
        value10 = -1, value11 =
            -1, value12 = -1, value13 = -1, value14 = -1, value15 = -1, value16 = -1, value17 = -1, value18 = -1, value19 = -1;

    public void ValuesToList()
    {
        values.Clear();
        ReadOnlySpan<float> all =
        [
            value00, value01, value02, value03, value04, value05, value06, value07, value08, value09,
            value10, value11, value12, value13, value14, value15, value16, value17, value18, value19,
        ];
        foreach (float value in all)
            if (value >= 0) values.Add(value);
    }

    public List<float> ValueList() => values;
    public float DefaultValue() => default_idx < 0 ? 0 : ValueAt(default_idx);
    public bool HasCompetitionValue() => competition_idx >= 0;
    public float CompetitionValue() => HasCompetitionValue() ? ValueAt(competition_idx) : -1;
    public string Formatter() => formatter_text == 0 ? formatter : KyMasterDataText.GetText(TEXT_GROUP_INDEX.MAIN, formatter_text);
    public string Label() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.MAIN, label);

    /// <summary>A mistake in a row must not keep players out of all battles.</summary>
    private float ValueAt(int index) => index < values.Count ? values[index] : 0;
}
