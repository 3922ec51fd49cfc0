namespace Main.Common;

/// <summary>The five screens of the footer.</summary>
public enum MenuMode { HOME, BATTLE, HERO, CARD, GACHA }
