using Main.Common;

namespace Main.Battle.Custom;

/// <summary>The choice of a new custom room's stage.</summary>
public sealed class StageListView : MainContentView;
