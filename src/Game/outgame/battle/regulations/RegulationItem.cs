using Main.Common;

namespace Main.Battle.Common;

/// <summary>A rule as a row shows it, in the editor and in the window that only tells.</summary>
public sealed class RegulationItem(KyMasterDataCustomRuleRecord record) : IItemRelation
{
    public readonly int type = record.type;
    public readonly string name = record.Label(), valueFormatter = record.Formatter();
    public readonly float defaultValue = record.DefaultValue();
    public readonly bool hidden = record.default_idx < 0, invalidCompe = record.invalid_compe > 0;
    public readonly bool hiddenLounge = record.invalid_lounge >= 1 && KyLobbyViewManager.IsValid;

    /// <summary>The steps that the value may take.</summary>
    public float[] values = [.. record.values];
    public float selectedValue = record.DefaultValue();

    /// <summary>The rule is in force; the player may change it; the player's hero or deck breaks it.</summary>
    public bool available, editable, notSatisfy;
    public bool hiddenCompe;

    /// <summary>What the rule bars: kinds of skill, or heroes. In the editor it is the rule's own list.</summary>
    public List<int> options = [];

    public int Relation => type;
    public bool IsHidden => hidden || hiddenCompe || hiddenLounge;
    public string ValueText => string.Format(valueFormatter, selectedValue);
}
