namespace Vandrix;

/// <summary>What a hero goes for before all else while the computer plays it. Behaviour trees know it by its number.</summary>
public enum AiErrand { None = 0, MeetEnemy = 1, TakeLands = 2 }
