namespace Engine;

/// <summary>Languages of machines, as far as the game knows them.</summary>
public enum SystemLanguage { English = 10, Japanese = 22, Korean = 23, ChineseSimplified = 40, ChineseTraditional = 41 }
