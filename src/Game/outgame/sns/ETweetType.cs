namespace Main.Sns;

/// <summary>What an entry of the time line is.</summary>
public enum ETweetType { Tweet, InviteArena, InviteCustom, InviteCompe, InviteChatRoom, PostStageMaker }
