namespace Main.Competition;

/// <summary>How far the show of a competition's result has come.</summary>
public enum ECompeTopResultEffect { Init, Playing, Played }
