using Main.Common;

namespace Gallery;

/// <summary>All components in their states.</summary>
public sealed class ComponentsView : MainContentView;
