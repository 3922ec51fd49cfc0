namespace Lobby;

/// <summary>The lounge's footer.</summary>
public sealed class KyLobbyGuiFooterController : Main.FooterUnderScreens;
