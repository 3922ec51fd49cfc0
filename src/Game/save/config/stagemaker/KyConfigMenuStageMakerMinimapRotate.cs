namespace Vandrix;

/// <summary>Whether the minimap turns with the editor's camera.</summary>
public sealed class KyConfigMenuStageMakerMinimapRotate : KyConfigMenuContentMinimapRotate;
