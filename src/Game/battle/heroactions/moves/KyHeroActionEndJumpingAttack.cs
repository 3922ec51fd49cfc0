using System.Collections;

namespace Vandrix;

/// <summary>Leaps to the circle and strikes there with the effect of the next slot. Copies work the leap out from the hold.</summary>
/// <param name="angleOrHeight">above 0 the degrees of the take-off; otherwise the height of the arc, with a minus</param>
public sealed class KyHeroActionEndJumpingAttack(float chargeTime, float maxChargeTime, float angleOrHeight, float gravityOverride)
    : ReachingAction(chargeTime, maxChargeTime)
{
    /// <summary>A target counts as reached when it stands within this share of the circle's radius.</summary>
    private const float SureReach = 0.8f;

    private readonly List<float> parameterBuffer = [];
    private Routine? m_flight;

    /// <summary>With a target, only once the leap would reach it.</summary>
    public override bool IsChargeComplete => base.IsChargeComplete && (heroControl.TargetObj == null
        || ((heroControl.TargetObj.Transform.Position - Position) with { Y = 0 }).Length() < currentDistanceToTarget + range * SureReach);

    public override void Initialize()
    {
        base.Initialize();
        parameterBuffer.AddEffect(Growth.EffectAt(ActionTypeNumber));
        parameterBuffer.Add(Record.id);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        HideActionRange();
        if (totalElapsedTime < chargeTime) return;
        UpdateDistanceToTarget(totalElapsedTime);
        BeginTravel(fromPosition);
        SetHeroDirection(toPosition);
        Jump();
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects())
            if (CanSee(target)) Strike(target, parameterBuffer, attackRate, attribute);
    }

    private void Jump()
    {
        CountUse();
        Hero.HeroActionAfter();
        Hero.bool_hero_action_after_end = false;
        Vector3 landing = Ahead(currentDistanceToTarget);
        Vector3 velocity = angleOrHeight > 0
            ? PhysicsEx.GetBallisticVelocityByFixedAngle(Position, landing, angleOrHeight, gravityOverride)
            : PhysicsEx.GetBallisticVelocityByFixedHeight(Position, landing, -angleOrHeight, gravityOverride);
        heroControl.Push(velocity, 0, aIsOverride: true, aIsIgnorePushGuardBuff: true);
        Hero.OverrodeGravity = -Vector3.UnitY * (Hero.Mass * gravityOverride);
        Hero.IsOverrideGravity = true;
        heroControl.StopRoutine(m_flight);
        m_flight = heroControl.StartRoutine(UpdateCoroutine());
    }

    private IEnumerator UpdateCoroutine()
    {
        // The hero needs two frames to leave the ground.
        yield return null;
        yield return null;
        while (Hero.IsHeroActionAfter() || Hero.IsHeroActionAfterTrigger())
        {
            if (Hero.IsGround() && Hero.Speed.Y <= Hero.PhysicsErrEpcilon)
            {
                Hero.bool_hero_action_after_end = true;
                EndTravel();
            }
            yield return null;
        }
        if (!Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_BALLOON_FLY_DEAD)) Hero.IsOverrideGravity = false;
        EndTravel();
    }
}
