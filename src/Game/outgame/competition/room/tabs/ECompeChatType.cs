namespace Main.Competition;

/// <summary>Whose words a line of the room's chat holds.</summary>
public enum ECompeChatType { Self, Member, System }
