/*
 * Wraps the blackboard as a tree variable and offers shortcuts to its hero, group and target.
 * Callers check IsValid first, because the other accessors dereference Value without a test of
 * their own.
 */
namespace Vandrix;

/// <summary>The tree variable that carries a hero's blackboard.</summary>
public sealed class SharedBtVarBattleAiParam : SharedVariable<BtVarBattleAiParam>
{
    public static implicit operator SharedBtVarBattleAiParam(BtVarBattleAiParam value) => new() { Value = value };

    public bool IsValid() => Value?.IsValid() == true;
    public KyBattleHeroControl BattleHeroControl() => Value!.BattleHeroControlLink!;
    public KyBattleHero BattleHero() => BattleHeroControl().Hero;
    public EGroupId GroupId() => (EGroupId)BattleHero().GroupId;
    public KyBattleObject? TargetObj() => BattleHeroControl().TargetObj;
    public bool IsOwner() => Value!.IsOwner();
}
