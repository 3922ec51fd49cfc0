/*
 * Aims a special attack on the owner's side and repeats the result on the copies.
 * AimAndAnnounceSpecial takes one target, turns the hero, hands the target to the component of the
 * special, works out a point and sends it together with the hero's position. AimAsOwnerDid is the
 * other half: it uses the point as it stands and searches for no floor, so that both sides work
 * with the same place. The ray helpers at the end serve the owner's side.
 */
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Where the specials of single heroes go: the owner decides, and its copies are told a point.
public partial class KyBattleHeroControl
{
    /// <summary>
    /// FloorAround casts down from at most 5 above its point, so with a reach of 100 it finds a
    /// floor down to 95 below that point.
    /// </summary>
    private const float CeilingReach = 5, FloorReach = 100;

    /// <summary>The copies begin the special at the owner's place, facing its way.</summary>
    private bool StartsSpecialInPlace => Rule.SpecialCarries || Special.SkillParamLink is { reset_rotate_flg: true };

    /// <summary>
    /// Null unless the special itself has the warp jump effect, even if the component is there.
    /// </summary>
    private KyBattleSkillWarpJumpAttack? WarpJump =>
        FindEffect(Special, MASTER_CARD_ID.SKILL_HERO_WARP_JUMP_ATTACK) is null ? null : GetComponent<KyBattleSkillWarpJumpAttack>();

    private void AimAndAnnounceSpecial()
    {
        // A computer player holds no button: it has not aimed yet.
        if (!PrepareSpecialSkill && (MASTER_HERO_ID)HeroId is KM00 or OR00 or FA00)
        {
            Aim.AimSpecial(true);
            Aim.UpdateSpecialSkillTarget();
        }
        KyBattleObject? target = Aim.TakeSpecialTarget();
        // The turn has to come before the message is built: a special that starts in place sends
        // Position plus Transform.Forward, and AimAsOwnerDid gets the facing back as to - from.
        TurnForSpecial(target);
        TellSpecialItsTarget(target);
        Vector3? point = PlaceSpecial(target, out bool isDoorAtTarget);
        Aim.AimSpecial(false);
        Vector3 to = StartsSpecialInPlace ? Position + Transform.Forward : point ?? PositionOf(TargetObj);
        KyNetworkController.SendActionSpecialAttack(
            TypeOf(TargetObj), IdOf(TargetObj), Position, to, UserId, isDoorAtTarget ? 1 : 0, syncedRandomValue);
    }

    private void TurnForSpecial(KyBattleObject? target)
    {
        // MC00 turns to the world's origin, with or without a target: from (3, 0, 4) it faces (-3,
        // 0, -4).
        if (Is(MC00)) Face(-Position);
        else if (target != null && (MASTER_HERO_ID)HeroId is KM00 or NH00 or OR00 or FA00) Face(target.Transform.Position - Position);
        else return;
        if ((Is(MC00) || Is(FA00)) && KyBattleController.IsPlayerCameraOwner(this))
            KyBattleController.OverwritePlayerCameraPreTargetRotation(Transform);
    }

    private void TellSpecialItsTarget(KyBattleObject? target)
    {
        if (Eagle != null) Eagle.SpecialSkill();
        if (Is(KM00) && SceneObject.TryGetComponent(out KyBattleSkillVidaverExplosionHero? explosion)) explosion.SetLastStatus(target);
        if (Is(OR00) && SceneObject.TryGetComponent(out KyBattleSkillLandSizeMaxChange? change)) change.SetLastTarget(target);
        if (!Is(NH00) || !SceneObject.TryGetComponent(out KyBattleSkillAirDropHelper? airDrop)) return;
        airDrop.SetLastTarget(target);
        Targets.Take(target);
    }

    /// <returns>the point of a special that happens somewhere else</returns>
    private Vector3? PlaceSpecial(KyBattleObject? target, out bool isDoorAtTarget)
    {
        isDoorAtTarget = false;
        if (Is(FA00) && SceneObject.TryGetComponent(out KyBattleSkillSkyRend? rend)) return rend.m_SkillTargetPos = GroundBelow(target);
        if (Is(AA00) && SceneObject.TryGetComponent(out KyBattleSkillTeleportDoor? door))
        {
            float gap = Special.Skill01Param01;
            isDoorAtTarget = target != null && Vector3.DistanceSquared(Position, target.Transform.Position) >= gap;
            // Without a door at the target, the door goes to the hero's own place. DoorPos is read
            // only after the door has been created, and it is what the copies are told.
            door.CreateTeleportDoor(FloorAround(isDoorAtTarget ? PointBefore(target!, gap) : Position), isDoorAtTarget);
            return door.DoorPos;
        }
        KyBattleSkillWarpJumpAttack? jump = WarpJump;
        if (jump == null) return null;
        jump.TargetPosition = GroundBelow(target);
        jump.Excute(true, target != null);
        return jump.TargetPosition;
    }

    private void AimAsOwnerDid(float aim, Vector3 from, Vector3 to)
    {
        if (StartsSpecialInPlace)
        {
            Warp(from, updateTargetPosition: false, isResetMove: true);
            Face(to - from);
            if (Rule.SpecialCarries) IgnorePositionSyncWarp = true;
        }
        // Only the first branch that fits runs, so a hero whose speed sync is ignored hands the
        // point to no component.
        if (IsIgnoreSyncSpeedWhenSpeckalSkill()) IgnoreSpeedSync = true;
        else if (Is(FA00) && SceneObject.TryGetComponent(out KyBattleSkillSkyRend? rend)) rend.m_SkillTargetPos = to;
        else if (Is(AA00) && SceneObject.TryGetComponent(out KyBattleSkillTeleportDoor? door)) door.CreateTeleportDoor(to, aim == 1);
        else if (WarpJump is var jump && jump != null)
        {
            jump.TargetPosition = to;
            jump.Excute(false, true);
        }
    }

    /// <summary>
    /// The ray starts 1 above the target, so that a floor level with its position lies below the
    /// start. Without a target the hero's own position is used unchanged.
    /// </summary>
    private Vector3 GroundBelow(KyBattleObject? target) =>
        target != null ? FloorBelow(target.Transform.Position + Vector3.UnitY) : Position;

    /// <summary>
    /// If no floor is within reach, the start point itself comes back, still raised by the caller.
    /// </summary>
    private Vector3 FloorBelow(Vector3 point) => HitsStage(point, -Vector3.UnitY, out RayHit floor, FloorReach) ? floor.Point : point;

    /// <summary>The floor as seen from the ceiling, so that a point inside a slope comes out on top of it.</summary>
    private Vector3 FloorAround(Vector3 point) =>
        FloorBelow(HitsStage(point, Vector3.UnitY, out RayHit roof, CeilingReach) ? roof.Point : point + Vector3.UnitY * CeilingReach);

    /// <summary>So far from the target towards the hero, or half the way to a wall in between.</summary>
    private Vector3 PointBefore(KyBattleObject target, float gap)
    {
        // With a gap of 6 and no wall the point is 6 from the start; a wall hit at 4 gives 2
        // instead, which keeps it on the target's side of the wall.
        Vector3 start = target.Transform.Position + Vector3.UnitY, direction = Flat(Position - start).Normalized();
        return HitsStage(start, direction, out RayHit wall, gap) ? (start + wall.Point) / 2 : start + direction * gap;
    }
}
