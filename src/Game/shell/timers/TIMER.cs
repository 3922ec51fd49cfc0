namespace Vandrix;

/// <summary>The game's clocks.</summary>
public enum TIMER { SYSTEM, GAME, UI, OBJ, MAX }
