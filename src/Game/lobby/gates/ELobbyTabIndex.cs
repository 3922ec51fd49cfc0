namespace Vandrix;

/// <summary>The tabs at the lounge's lower edge.</summary>
public enum ELobbyTabIndex { Motion, Stamp, FixedPhrase, Chat }
