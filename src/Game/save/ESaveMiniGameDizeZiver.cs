namespace Vandrix;

/// <summary>What the rhythm game saves; the name is a key by itself.</summary>
public enum ESaveMiniGameDizeZiver { MiniGameDizeZiverScoreList }
