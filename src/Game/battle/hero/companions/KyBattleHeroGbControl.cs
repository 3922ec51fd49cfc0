namespace Vandrix;

/// <summary>The companion that a hero calls for its special.</summary>
public sealed class KyBattleHeroGbControl : Component
{
    public void SpecialAttack() => throw new NotSupportedException();
    public void GameWin(int rank, bool other) => throw new NotSupportedException();
}
