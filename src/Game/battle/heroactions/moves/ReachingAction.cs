namespace Vandrix;

/// <summary>An action that goes to a circle ahead of its hero, which lies the farther off the longer the action is held.</summary>
public abstract class ReachingAction(float chargeTime, float maxChargeTime) : KyHeroAction
{
    protected readonly float chargeTime = chargeTime, maxChargeTime = maxChargeTime;
    protected float currentChargeTime, currentDistanceToTarget;

    /// <summary>The circle's radius.</summary>
    protected float range;

    protected float minDistance => Record.area_param2;
    protected float maxDistance => Record.area_param3;

    public override bool IsChargeComplete => IsStarted && currentChargeTime >= chargeTime;

    /// <summary>Whether a player's hold ends by itself when the circle has got as far as it can.</summary>
    protected virtual bool ReleasesWhenFull => true;

    public override void Initialize() => range = Growth.AreaRange;

    public void UpdateDistanceToTarget(float localChargeTime) =>
        currentDistanceToTarget = DistanceAfter(localChargeTime, chargeTime, maxChargeTime);

    protected override void StartInternal()
    {
        currentChargeTime = 0;
        currentDistanceToTarget = minDistance;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        if (currentChargeTime < chargeTime) return;
        UpdateDistanceToTarget(currentChargeTime);
        ShowCircleAhead(currentDistanceToTarget);
        if (ReleasesWhenFull && currentChargeTime >= maxChargeTime) LetGo();
    }

    protected override void CancelInternal() => HideActionRange();

    /// <summary>On its way the hero passes through others, and a copy is not drawn to where its owner was.</summary>
    protected void BeginTravel(Vector3 from)
    {
        heroControl.IgnoreDischarge = true;
        if (heroControl.IsLocalPlayer) return;
        heroControl.Warp(from, updateTargetPosition: false, isResetMove: true);
        heroControl.IgnorePositionSync = true;
    }

    protected void EndTravel() => heroControl.IgnorePositionSync = heroControl.IgnoreDischarge = false;

    /// <summary>The blow of the landing, which pushes away from the hero.</summary>
    protected void Strike(KyBattleObject target, List<float> effects, float attackRate, int attribute)
    {
        AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, effects);
        attack.power = SkillPower(attackRate, attribute);
        attack.to_pos = target.Transform.Position;
        Send(target, attack);
    }
}
