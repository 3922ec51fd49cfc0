namespace minigame.dizeZiver;

/// <summary>How well a note was hit.</summary>
public enum Judge { None = -1, Perfect, Great, Miss }
