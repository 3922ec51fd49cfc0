namespace Vandrix;

/// <summary>A stage that a player has built.</summary>
public sealed class KyStageMakerStageSaveData;
