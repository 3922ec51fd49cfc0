/*
 * Names the calls for start, win and jump that a hero passes to its trunk. Each member throws
 * NotSupportedException, so reading Index or IsFree throws as well.
 */
namespace Vandrix;

/// <summary>A trunk that fights beside its hero.</summary>
public sealed class KyHeroActionTrunk : Component
{
    public int Index => throw new NotSupportedException();
    public bool IsFree => throw new NotSupportedException();
    public void Jump() => throw new NotSupportedException();
    public void CancelJump() => throw new NotSupportedException();
    public void GameStart(bool isFront) => throw new NotSupportedException();
    public void GameWin(int aRank) => throw new NotSupportedException();
    public void SetAnimationUpdateAlways(bool isAlways) => throw new NotSupportedException();
}
