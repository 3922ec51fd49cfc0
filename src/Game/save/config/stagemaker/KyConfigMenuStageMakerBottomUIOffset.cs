namespace Vandrix;

/// <summary>How far the editor's slots move up.</summary>
public sealed class KyConfigMenuStageMakerBottomUIOffset : KyConfigMenuContentBottomUIOffset;
