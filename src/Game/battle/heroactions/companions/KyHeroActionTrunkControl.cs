/*
 * Gives callers a type to compile against: the constructor throws NotSupportedException, so new
 * yields no instance, and the methods and properties declared here throw the same when they are
 * reached, whatever arguments they are given.
 */
namespace Vandrix;

/// <summary>Lends the hero's two guards to friends.</summary>
public sealed class KyHeroActionTrunkControl : UnbuiltHeroAction
{
    public KyHeroActionTrunkControl(KySkillParamGrowth growth) => throw new NotSupportedException();

    public void ProtectedDamage(KyBattleObject protectTarget, int damage, int attackerUserId, Vector3 fromPosition) =>
        throw new NotSupportedException();
    public KyBattleObject? GetTrunkTarget(int trunkNumver) => throw new NotSupportedException();
    public void StartTrunkHeroSkill(int trunkNumver) => throw new NotSupportedException();
    public void StartTrunkHeroSkillLoop() => throw new NotSupportedException();
    public List<KyHeroActionTrunk> Trunks => throw new NotSupportedException();
    public void HeroAction(bool isHeld) => throw new NotSupportedException();
}
