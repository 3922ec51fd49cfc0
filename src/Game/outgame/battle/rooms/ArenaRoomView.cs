using Main.Common;

namespace Main.Battle.Rank;

/// <summary>A team gathers here before it enters a rank match or a casual arena together.</summary>
public sealed class ArenaRoomView : MainContentView;
