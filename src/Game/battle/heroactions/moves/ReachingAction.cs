namespace Vandrix;

/// <summary>An action that goes to a circle ahead of its hero, which lies the farther off the longer the action is held.</summary>
public abstract class ReachingAction(float chargeTime, float maxChargeTime) : KyHeroAction
{
    protected readonly float chargeTime = chargeTime, maxChargeTime = maxChargeTime;
    protected float currentChargeTime, currentDistanceToTarget;

    /// <summary>The circle's radius, and the two ends of its way.</summary>
    protected float range, minDistance, maxDistance;

    public override bool IsChargeComplete => IsStarted && currentChargeTime >= chargeTime;

    /// <summary>Whether a player's hold ends by itself when the circle has got as far as it can.</summary>
    protected virtual bool ReleasesWhenFull => true;

    public override void Initialize()
    {
        range = Growth.AreaRange;
        minDistance = Record.area_param2;
        maxDistance = Record.area_param3;
    }

    public void UpdateDistanceToTarget(float localChargeTime)
    {
        float share = localChargeTime >= maxChargeTime ? 1 : Maths.InverseLerp(chargeTime, maxChargeTime, localChargeTime);
        currentDistanceToTarget = Maths.Lerp(minDistance, maxDistance, share);
    }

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
        if (IsManual) KyBattleGuiUtility.OpenSkillRangeCircleOwner(Record.id, range, new Vector3(0, currentDistanceToTarget, 0));
        if (ReleasesWhenFull && currentChargeTime >= maxChargeTime && heroControl.IsLocalPlayer && !heroControl.IsEnableAI)
            heroControl.EndHeroAction(Position, Ahead(KyBattleHeroControl.HeroActionTargetPositionOffestLength), -1);
    }

    protected override void CancelInternal() => HideActionRange();

    protected Vector3 Ahead(float distance) => Position + Hero.Transform.Forward * distance;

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
