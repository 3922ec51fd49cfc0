using Main.Common;

namespace Main.Battle.Custom;

/// <summary>A screen for a list of rules that its template fills.</summary>
public sealed class RuleListView : MainContentView;
