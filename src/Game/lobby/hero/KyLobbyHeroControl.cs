namespace Vandrix;

/// <summary>Moves a hero in the lounge.</summary>
public sealed partial class KyLobbyHeroControl : KyBattleHeroControl;
