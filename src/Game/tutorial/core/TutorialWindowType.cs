namespace Vandrix;

/// <summary>Where a lesson's window lies.</summary>
public enum TutorialWindowType { Full, Top, Mid, Bot, Banner, Centre }
