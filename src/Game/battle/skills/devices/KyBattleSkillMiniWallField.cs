/*
 * Takes the wall's height and force from the card's parameters and leaves hits and pushes to the
 * base class. Setup has to run before a hero touches the wall, because the target checks and the
 * damage read the owner and skill that it stores.
 */
namespace Vandrix;

/// <summary>A card's small wall, which computer players walk round.</summary>
public sealed class KyBattleSkillMiniWallField : PushingWall
{
    private const float damageInterval = 0.1f;

    protected override Vector3 Normal => Transform.Forward;

    /// <param name="skillParam">its second value is the height, its fourth the force</param>
    public void Setup(KyBattleHeroControl owner, ref AttackParam attackParam, KySkillParamGrowth skillParamGrowth,
        KySkillParamGrowth.Parameter skillParam)
    {
        SetUpWall(owner, skillParamGrowth, attackParam.attr, pushPower: skillParam.param4, damageInterval);
        if (!SceneObject.TryGetComponent(out BoxCollider? box)) return;
        // Half the height as centre keeps the foot at the object's origin: a height of 3 gives a
        // centre of 1.5 and a box from 0 to 3.
        box.Size = box.Size with { Y = skillParam.param2 };
        box.Center = Vector3.UnitY * (skillParam.param2 / 2);
        var obstacle = SceneObject.AddComponent<NavObstacle>();
        (obstacle.Size, obstacle.Center, obstacle.Carving) = (box.Size, box.Center, true);
    }

    public override bool IsDamageIgnorableTarget(KyBattleHeroControl target) =>
        target.Is(MASTER_HERO_ID.NH00) && target.Hero.IsHeroActionAfter();

    protected override void BeforeDamage(KyBattleHeroControl target) => target.CancelPull(false);

    protected override bool IsValidTarget(KyBattleHeroControl targetObject) =>
        !targetObject.IsDead && (Target != MASTER_CARD_ID.TARGET_ENEMY || targetObject.Hero.GroupId != Owner.Hero.GroupId);
}
