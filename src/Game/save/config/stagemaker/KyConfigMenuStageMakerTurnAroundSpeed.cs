namespace Vandrix;

/// <summary>How fast a drag turns the editor's camera.</summary>
public sealed class KyConfigMenuStageMakerTurnAroundSpeed : KyConfigMenuContentTurnAroundSpeed;
