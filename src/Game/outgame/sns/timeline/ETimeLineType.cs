namespace Main.Sns.Follow;

/// <summary>Whose posts a time line has: those of the players one follows, or a guild's.</summary>
public enum ETimeLineType { General, Guild }
