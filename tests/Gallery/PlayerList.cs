using Main.Common;

namespace Gallery;

/// <summary>A thousand players.</summary>
public sealed class PlayerList : CustomListView<PlayerRow, Player>;
