namespace Vandrix;

/// <summary>Repeats an attack on one target.</summary>
public sealed class KyBattleSkillContinueTarget : Component
{
    public void StartSkill(KyBattleHeroControl owner, KyBattleObject? target, int repeat, float interval, AttackParam attackParam) =>
        throw new NotSupportedException();
}
