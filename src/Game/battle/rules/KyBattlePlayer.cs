namespace Vandrix;

/// <summary>Somebody who takes part in the battle.</summary>
public class KyBattlePlayer
{
    public structure.Player? m_playerInfoLink;
}
