/*
 * Offers the surface of a flyer, but each property and method declared here throws
 * NotSupportedException. Even reading IsAttacking or Enemy does so, so callers must be ready for
 * the exception or stay away from these members.
 */
namespace Vandrix;

/// <summary>A flyer that hunts for its hero.</summary>
public sealed class KyHeroActionEagle : Component
{
    public bool IsAttacking => throw new NotSupportedException();
    public KyBattleHeroControl? Enemy => throw new NotSupportedException();
    public void SpecialSkill() => throw new NotSupportedException();
    public void AnimationGameStart(bool isFront) => throw new NotSupportedException();
    public void AnimationGameWin(int rank) => throw new NotSupportedException();
    public void WarpWith(KyBattleHeroControl heroControl) => throw new NotSupportedException();
    public void SetAnimationUpdateAlways(bool isAlways) => throw new NotSupportedException();
}
