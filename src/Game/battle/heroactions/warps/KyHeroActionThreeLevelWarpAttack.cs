/*
 * Runs from the hold through two skill events to the blow. EndInternal fixes the circle, the level
 * and its row and starts the matching throw. The vanish event then hides the hero, and after the
 * delay Arrive, which runs on the owner's client alone, either warps to the empty circle or first
 * deals the damage and warps to the victim a frame later. The follow-up event strikes around the
 * place of arrival. Copies are told of each hit and warp and replay them in SendSkillForSync.
 */
using battle;

namespace Vandrix;

/// <summary>
/// Throws the hero's weapon to the circle, with one of three strengths by the distance, and follows it: into the enemy that stands
/// there, or to the empty place. The four rows after the action's hold the three strengths and the blow that follows.
/// </summary>
public sealed partial class KyHeroActionThreeLevelWarpAttack(KySkillParamGrowth skillParamGrowth) : CircleWarp(skillParamGrowth)
{
    private const int levelNum = 3;

    /// <summary>The skill events of the clips.</summary>
    private const int VanishEvent = 1, FollowUpEvent = 2;

    /// <summary>Who stands so much higher is out of reach. The hero looks from this share of its height.</summary>
    private const float TooHigh = 1.25f, EyeLevel = 0.6f;

    private StrikeRow[] m_levels = [];
    /// <summary>
    /// The first of these is the row of the level last released. It starts as level 1, so that a
    /// hit told to a copy finds a row even before a release was seen there.
    /// </summary>
    private StrikeRow m_released = null!, m_followUp = null!;
    /// <summary>
    /// Found on release and used to aim the weapon. It may be null or may have left the circle when
    /// Arrive searches again, and then the first one caught is taken.
    /// </summary>
    private KyBattleObject? targetForThrow;

    protected override bool IsBetweenPlaces => Hero.GetStateHash() is KyBattleHeroBase.HeroActionAfterWarpNearHash
        or KyBattleHeroBase.HeroActionAfterWarpMiddleHash or KyBattleHeroBase.HeroActionAfterWarpFarHash;

    /// <summary>From 1: each has a third of the circle's way.</summary>
    private int Level
    {
        get
        {
            // With distances from 2 to 8 a step is 2: below 4 is level 1, from 4 level 2, from 6
            // level 3.
            float step = (maxDistance - minDistance) / levelNum;
            return currentDistanceToTarget >= minDistance + 2 * step ? 3 : currentDistanceToTarget >= minDistance + step ? 2 : 1;
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        m_levels = [.. Enumerable.Range(1, levelNum).Select(level => StrikeRow.Of(heroControl, Record.id + level, lobbySlot: 1))];
        m_released = m_levels[0];
        m_followUp = StrikeRow.Of(heroControl, Record.id + levelNum + 1);
    }

    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        // For a hit the two vectors are not a place and a direction to warp to, but the start of
        // the attack and the push.
        if (targetType == (int)Sync.Hit) TrySendDamage(targetId, position, to, attackRate, attribute);
        else if (targetType == (int)Sync.WarpToTarget)
        {
            // Arrive does not run on a copy, so the trigger that it pulls has to be pulled here.
            Hero.trg_hero_action_after_attack();
            WarpAndShowEffect(position, to, Sync.WarpToTarget);
        }
        else base.SendSkillForSync(position, to, attackRate, attribute, targetId, targetType);
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        targetForThrow = null;
        // Left set by a use that was cut short, these could act in the new one.
        Hero.Resettrg_hero_action_after_near();
        Hero.Resettrg_hero_action_after_middle();
        Hero.Resettrg_hero_action_after_far();
        Hero.Resettrg_hero_action_after_attack();
        setChargeEffect(1);
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        setChargeEffect(Level);
        base.UpdateInternal(elapsedTime);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        base.EndInternal(totalElapsedTime, fromPosition, toPosition);
        if (totalElapsedTime < chargeTime) return;
        // Has to come first: Level, Circle and FindInCircle below all use the distance that it
        // settles.
        Release(totalElapsedTime, toPosition);
        Hero.HeroActionAfterAt(Level);
        m_released = m_levels[Level - 1];
        setChargeEffect(0);
        targetForThrow = FindInCircle().FirstOrDefault();
        CountUse();
    }

    protected override void SendSkillInternal(int index, float attackRate, int attribute)
    {
        // The rate and attribute of this event are held until the delay is over, and then serve
        // for the damage.
        if (index == VanishEvent) Vanish(() => Arrive(attackRate, attribute));
        if (index != FollowUpEvent) return;
        foreach (KyBattleObject target in GetAffectObjects(m_followUp))
        {
            if (!CanSee(target)) continue;
            AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, m_followUp.Effects);
            attack.power = m_followUp.Power(attackRate, attack.attr);
            Send(target, attack);
        }
    }

    private List<KyBattleObject> FindInCircle() => Reachable(GetAffectObjectsWithCustomForwardOffset(finalDistanceToTarget, 1, false));

    /// <summary>
    /// Removes from the list that it is given and returns that same list.
    /// </summary>
    private List<KyBattleObject> Reachable(List<KyBattleObject> found)
    {
        found.RemoveAll(target => !IsHeroOrInLobby(target) || target.Hp < 1 || target.IsInvisible() || target.IsHide()
            || !IsInSight(target) || !isTargetInValidYpositionRange(target));
        return found;
    }

    private bool IsInSight(KyBattleObject target) => heroControl.CheckRaycastTarget(target, float.MaxValue, EyeLevel);

    /// <summary>
    /// Only height above the hero counts. From a hero at 2, a target at 3.2 is in range and one at
    /// 3.25 is not, while one far below passes. The lobby has no such limit.
    /// </summary>
    private bool isTargetInValidYpositionRange(KyBattleObject target) =>
        KyBattleController.IsLobby() || target.Transform.Position.Y - Position.Y < TooHigh;

    private void Arrive(float attackRate, int attribute)
    {
        List<KyBattleObject> caught = FindInCircle();
        // A cancelled warp also takes this way: the trigger still brings the hero out of its
        // hidden state, and WarpAndShowEffect then leaves it where it is.
        if (caught.Count == 0 || isForeCancelWarp)
        {
            Hero.trg_hero_action_after_sub();
            WarpToPosition(Circle);
            return;
        }
        Hero.trg_hero_action_after_attack();
        KyBattleObject victim = targetForThrow != null && caught.Contains(targetForThrow) ? targetForThrow : caught[0];
        Vector3 facing = getWarpToTargetDirection(victim);
        Hero.SetRotation(ref facing);

        // The hero has not moved yet, so the area of the follow-up is pushed forward to where it
        // will come out. The victim is struck even if that area holds nobody.
        float distance = Vector3.Distance(Position, PlaceBeside(victim, -facing));
        List<KyBattleObject> struck = Reachable(GetAffectObjects(m_followUp, forwardOffset: distance));
        if (struck.Count == 0) struck.Add(victim);
        Vector3 push = facing * m_released.Growth.Skill01Param02;
        foreach (KyBattleObject target in struck) TrySendDamage(target.m_Id, Position, push, attackRate, attribute);
        // The damage goes out before the move, because it is sent with the place the hero leaves
        // from. The victim may be gone a frame later, hence the checks in WarpToTarget.
        heroControl.CallAfterOneFrame(() => WarpToTarget(victim));
    }

    private Vector3 getWarpToTargetDirection(KyBattleObject target)
    {
        // A target straight above or below leaves no level direction; the hero then keeps the one
        // it has.
        Vector3 direction = ((target.Transform.Position - Position) with { Y = 0 }).Normalized();
        return direction == Vector3.Zero ? Hero.Transform.Forward : direction;
    }

    private void WarpToTarget(KyBattleObject target)
    {
        if (target == null || IsFallen) return;
        Vector3 facing = getWarpToTargetDirection(target);
        WarpAndShowEffect(PlaceBeside(target, -facing), facing, Sync.WarpToTarget);
    }

    private void WarpToPosition(Vector3 targetPosition)
    {
        Vector3 forward = Hero.Transform.Forward, eye = Position + Vector3.UnitY * (Hero.Height * EyeLevel);
        // Stops the hero its own radius short of the wall. With a wall at 5 and a radius of 0.4 it
        // goes 4.6, however far the circle lies.
        if (Physics.RayCast(eye, forward, out RayHit wall, finalDistanceToTarget, LayerFlag.DefaultAndStageCollider))
            targetPosition = Position + forward * (wall.Distance - Hero.Radius);
        WarpAndShowEffect(GroundAt(targetPosition), forward, Sync.WarpToPoint);
    }

    private void TrySendDamage(int targetId, Vector3 warpAttackStartPosition, Vector3 pushVector, float attackRate, int attribute)
    {
        if (heroControl.IsLocalPlayer) TellCopies(warpAttackStartPosition, pushVector, attackRate, attribute, targetId, (int)Sync.Hit);
        // The type is worked out anew on each client, since the message uses that slot for the
        // kind of Sync.
        TARGET_TYPE type = KyBattleController.IsLobby() ? TARGET_TYPE.MOVABLEOBJECT : TARGET_TYPE.PLAYER;
        KyBattleObject? target = KyBattleController.GetTargetObject((int)type, targetId);
        if (target == null) return;
        AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, m_released.Effects);
        attack.power = m_released.Power(attackRate, (ATK_ATTR)attribute);
        attack.from_pos = warpAttackStartPosition;
        attack.to_pos = Position + pushVector;
        Send(target, attack);
    }
}
