using Main.Common;

namespace Gallery;

/// <summary>A thousand players.</summary>
public sealed class ManyPlayers : CustomListView<PlayerRow, Player>;
