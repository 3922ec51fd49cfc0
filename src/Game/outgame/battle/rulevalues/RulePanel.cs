using common;
using Main.Common;

namespace Main.Battle.Custom;

/// <summary>The rules that the battle itself keeps to, which are those with a place in the custom rule values.</summary>
public sealed class RulePanel : FixedListPanel<RuleComponent, RuleItem>
{
    private static float[] Values => KyGameStatus.Instance.customRuleValue;

    public List<RuleItem> GetRules()
    {
        if (DataSource.Count == 0) MakeDataSource();
        return DataSource;
    }

    public void SetData()
    {
        GetRules();
        UpdateItems();
    }

    /// <summary>To be read only: each with the value that it has now.</summary>
    public void SetData(List<RuleItem> rules)
    {
        if (DataSource.Count == 0)
            DataSource = rules.ConvertAll(static rule => new RuleItem(rule.record) { selectedValue = rule.selectedValue });
        foreach (RuleItem item in DataSource) item.values = [Values[(int)item.rule]];
        UpdateItems();
    }

    public void SetDefaultRule() => Preset(static _ => null);
    public void SetCompetitionRule() => Preset(static row => row.HasCompetitionValue() ? row.CompetitionValue() : null);

    private void MakeDataSource() => DataSource =
        [.. KyMasterDataCustomRule.Instance.GetRecordList().Where(static row => row.type < Values.Length)
            .Select(static row => new RuleItem(row))];

    /// <param name="valueOf">none: the rule is off</param>
    private void Preset(Func<KyMasterDataCustomRuleRecord, float?> valueOf)
    {
        KyGameStatus.ResetHomeCustomRule();
        foreach (RuleItem item in GetRules())
        {
            float? value = valueOf(item.record);
            item.available = value is not null;
            item.selectedValue = value ?? item.record.DefaultValue();
            Values[(int)item.rule] = value ?? 0;
        }
        UpdateItems();
    }
}

/// <summary>A rule with the values that it can have.</summary>
public sealed class RuleItem(KyMasterDataCustomRuleRecord record)
{
    public readonly KyMasterDataCustomRuleRecord record = record;
    public readonly BattleRegulation.RegulationType rule = (BattleRegulation.RegulationType)record.type;
    public readonly string name = record.Label(), valueFormatter = record.Formatter();
    public float selectedValue = record.DefaultValue();
    public float[] values = [.. record.values];
    public bool available;
}
