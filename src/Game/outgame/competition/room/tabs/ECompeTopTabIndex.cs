namespace Main.Competition;

/// <summary>The room's tabs, from left to right.</summary>
public enum ECompeTopTabIndex { BattleLog, Chat, Member, Mission }
