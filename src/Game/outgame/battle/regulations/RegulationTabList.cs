using Main.Common;

namespace Main.Battle.Common;

/// <summary>A tab for each list of rules.</summary>
public sealed class RegulationTabList : FixedListPanel<RegulationTab, RegulationTabItem>;

/// <summary>One of the player's lists, or the official one.</summary>
public sealed record RegulationTabItem(int tabIndex, bool isSelected, bool isOfficial);
