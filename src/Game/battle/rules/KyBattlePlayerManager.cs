namespace Vandrix;

/// <summary>All who take part in the battle.</summary>
public sealed class KyBattlePlayerManager : Singleton<KyBattlePlayerManager>
{
    /// <summary>None outside battles, or for a user who is not in this one.</summary>
    public static KyBattlePlayer? GetBattlePlayerByUserId(int aUserId) => IsValid ? throw new NotSupportedException() : null;
}
