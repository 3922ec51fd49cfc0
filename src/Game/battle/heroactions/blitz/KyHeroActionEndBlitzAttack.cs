namespace Vandrix;

/// <summary>A rush that knocks down.</summary>
public sealed class KyHeroActionEndBlitzAttack(float attackRatio, float chargeTime, float force, float blitzRange)
    : BlitzAction(chargeTime, blitzRange)
{
    public override void Initialize()
    {
        base.Initialize();
        paramsBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_LARGE_DAMAGE, Record.id, p2: force);
    }

    /// <summary>A copy starts from where its owner has let go.</summary>
    protected override void RunAttack(Vector3 fromPosition, Vector3 targetPosition)
    {
        if (!heroControl.IsLocalPlayer) heroControl.Warp(fromPosition, updateTargetPosition: false, isResetMove: true);
        base.RunAttack(fromPosition, targetPosition);
    }

    /// <summary>The ratio counts twice: here, and as the first value of the action's slot.</summary>
    protected override void ExecuteHeroAction(float attackRate, int attribute, KyBattleHero targetObject)
    {
        AttackParam attack = NewAttackAhead(targetObject, (ATK_ATTR)attribute | StrikeAttr, paramsBuffer);
        attack.power = SkillPower(attackRatio * attackRate, attribute);
        Send(targetObject, attack);
    }
}
