namespace Main.Windows;

/// <summary>Asks to which of the player's guilds a message is posted.</summary>
public sealed class GuildConfirmSelectPost : BaseWindow<InviteBattleRoom.Item>;
