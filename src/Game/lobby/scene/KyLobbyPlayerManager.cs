namespace Vandrix;

/// <summary>All who are in the lounge. Each has the same four cards, of which only the looks of their moves count.</summary>
public sealed class KyLobbyPlayerManager : KyBattlePlayerManager
{
    private const int CARD_ID_FRONT_ATTACK_00 = 100001, CARD_ID_FRONT_ATTACK_01 = 300003, CARD_ID_AREA_ATTACK_00 = 210002;
    private const int CARD_ID_LONG_ATTACK_00 = 200002;

    public void RegistPlayer(common.LobbyPlayer? aLobbyPlayer, EUserType aUserType, KyLobbyHeroControl? aHeroControl) =>
        throw new NotSupportedException();
}
