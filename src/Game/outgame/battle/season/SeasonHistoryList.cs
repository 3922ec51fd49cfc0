using Main.Common;

namespace Main.Battle.History;

/// <summary>The player's result in one season.</summary>
public sealed record SeasonHistoryItem(message.ResGetSeasonHistory.SeasonHistory seasonHistory);

/// <summary>The settled seasons.</summary>
public sealed class SeasonHistoryList : CustomListView<SeasonHistoryComponent, SeasonHistoryItem>;
