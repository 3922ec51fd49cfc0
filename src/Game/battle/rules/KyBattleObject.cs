namespace Vandrix;

/// <summary>Everything that takes part in a battle.</summary>
public abstract class KyBattleObject : KyGameBehaviour
{
    /// <summary>How often it has come into this battle.</summary>
    public int GenerateCount { get; protected set; }
}
