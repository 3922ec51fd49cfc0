/*
 * Adds to the pushing wall a life time, a choice of whom it affects and a place to which a hero
 * can be moved out of it. SetParameters has to come first, as it stores the width and margin and
 * sets up the base class. The base class then drives the hits, asking IsDamageIgnorableTarget
 * before each one.
 */
namespace Vandrix;

/// <summary>The hedge between two posts.</summary>
public sealed class KyBattleSkillTeslaCoilField : PushingWall
{
    private const int defaultLayerMask = LayerFlag.BG;

    private float width, warpMargin;

    public int Id { get; set; }

    /// <summary>The seconds that are left.</summary>
    public float LifeTime { get; set; }

    protected override Vector3 Normal => Transform.Right;

    public void SetParameters(KyBattleHeroControl heroControl, float damageInterval, battle.ATK_ATTR attribute, float pushPower,
        float width, float warpMargin, KySkillParamGrowth skillParamGrowth)
    {
        this.width = width;
        this.warpMargin = warpMargin;
        SetUpWall(heroControl, skillParamGrowth, attribute, pushPower, damageInterval);
    }

    /// <summary>Who runs home is not held up.</summary>
    public override bool IsDamageIgnorableTarget(KyBattleHeroControl target) =>
        target.HeroReal.HeroActionParamGrowth.SkillParamLink?.id == (int)MASTER_CARD_ID.HR_ACTION04 && target.Hero.IsHeroActionAfter();

    /// <summary>Just outside the hedge, on the side on which the hero stands.</summary>
    public Vector3 GetWarpPosition(KyBattleHeroControl target)
    {
        KyBattleHero hero = target.Hero;
        Vector3 place = hero.Transform.Position;
        float side = Vector3.Dot(place - Transform.Position, Normal), distance = width / 2 + hero.Radius + warpMargin;
        // Only the missing part is walked: width 1, radius 0.5 and margin 0.1 need 1.1 from the
        // middle, so a hero at 0.3 moves by 0.8.
        if (MathF.Abs(side) < distance) distance -= MathF.Abs(side);
        Vector3 outside = place + (side >= 0 ? Normal : -Normal) * distance;
        return KyBattleUtility.GetRaycastedPositionByTwoStepCheck(place, outside, hero.Height, hero.Radius, defaultLayerMask);
    }

    protected override bool IsValidTarget(KyBattleHeroControl targetObject)
    {
        // The owner is checked first, because Target reads the skill, which is set together with
        // it.
        if (Owner == null || targetObject.IsDead || targetObject.Hero.IsAway) return false;
        return Target switch
        {
            MASTER_CARD_ID.TARGET_ENEMY => targetObject.Hero.GroupId != Owner.Hero.GroupId,
            MASTER_CARD_ID.TARGET_FRIEND => targetObject.Hero.GroupId == Owner.Hero.GroupId,
            MASTER_CARD_ID.TARGET_ME => targetObject == Owner,
            MASTER_CARD_ID.TARGET_EXCEPT_SELF => targetObject != Owner,
            _ => true,
        };
    }

    protected override void FrameStep()
    {
        // Counted down before the base step, so that step already sees the new value; it stops at
        // zero.
        LifeTime = MathF.Max(0, LifeTime - KyGameTimer.Obj.deltaTime);
        base.FrameStep();
    }
}
