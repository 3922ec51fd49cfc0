namespace Vandrix;

/// <summary>Everything that takes part in a battle.</summary>
public abstract class KyBattleObject : KyGameBehaviour
{
    /// <summary>A hero's is its player's user id; lands have 11 to 15.</summary>
    public int m_Id;

    /// <summary>Its side, see <see cref="EGroupId"/>.</summary>
    public int m_GroupId;

    /// <summary>How often it has come into this battle.</summary>
    public int GenerateCount { get; protected set; }
}
