using Main.Common;

namespace Main.Account.Analyze;

/// <summary>A total and its name.</summary>
public sealed record BattleRecordItem(string label, string value);

/// <summary>The list of the player's totals.</summary>
public sealed class BattleRecordPanel : CustomListView<BattleRecordComponent, BattleRecordItem>;
