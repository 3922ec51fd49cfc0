using battle;

namespace Vandrix;

/// <summary>Somebody in the lounge.</summary>
public sealed class KyLobbyPlayer(int aId) : KyBattlePlayer(aId, new KyLobbyPlayerSkillGauge())
{
    private common.LobbyPlayer? m_lobbyPlayer;

    /// <summary>As the lobby server knows the player. Its <c>statusInfo</c> is replaced with every news.</summary>
    public common.LobbyPlayer? LobbyPlayerLink => m_lobbyPlayer;

    public void SetPlayerInfo(common.LobbyPlayer aLobbyPlayer, structure.Player aPlayerInfo, EUserType aUserType)
    {
        SetPlayerInfo(aPlayerInfo, aUserType);
        m_lobbyPlayer = aLobbyPlayer;
    }

    /// <summary>Nobody is hurt in the lounge, and nobody counts hits.</summary>
    public override bool OnDamage(AttackParam aAttackParam, int aDamage, bool aIsWeak, int aBeforeHp) => false;
}
