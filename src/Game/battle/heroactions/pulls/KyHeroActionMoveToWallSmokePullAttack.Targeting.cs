/*
 * Decides on the owner's client what a throw hits, and works out where everybody ends up.
 * actionBranch weighs the nearest visible candidate against the nearest wall, stores the positions
 * in the shared fields and announces the outcome to the copies. FindWall probes close by first and
 * then farther out, and corrects the landing place for obstacles and floor. PlanMeeting does the
 * same for an enemy. The fields must be filled before PlayOutcome runs, because the flight and the
 * pull read them.
 */
using battle;

namespace Vandrix;

// What a throw meets, as the owner's client finds it.
public sealed partial class KyHeroActionMoveToWallSmokePullAttack
{
    private const int StageMask = LayerFlag.DefaultAndStageCollider;
    private const string LandTag = "LandPoint";

    /// <summary>An enemy who stands so much higher is out of reach.</summary>
    private const float TooHigh = 2.5f;

    private const float SightHeightRatio = 0.6f, Headroom = 3, DeepestFloor = 200, ProbeThickness = 0.001f;

    /// <summary>The hero needs this share of its radius free at a wall, or else stops so much before it.</summary>
    private const float FreeShare = 0.95f, StandOff = 2;

    private readonly Collider[] overlaps = new Collider[20];

    private void actionBranch()
    {
        KyBattleObject? nearest = FindNearestCandidate();
        // In the lobby any candidate is treated as a movable object and beats a wall; without one
        // the wall is still tried.
        if (nearest != null && KyBattleController.IsLobby())
        {
            currentTargetMovableObj = nearest;
            Announce(TargetingStatus.HIT_MOVABLEOBJ, nearest.m_Id);
            return;
        }
        KyBattleHeroControl? enemy = currentTargert = nearest != null ? KyBattleController.GetPlayerHero(nearest.m_Id) : null;
        // FindWall runs first because IsWallBefore reads the hit position that it writes. Those
        // fields may thus be filled even when the enemy wins.
        if (FindWall() && (enemy == null || IsWallBefore(enemy)))
        {
            Announce(TargetingStatus.HIT_WALL, 0, currentWallMovePosition, currentWallHitPosition);
        }
        else if (enemy == null) Announce(TargetingStatus.NO_HIT, 0);
        else if (enemy.Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_COUNTER_ATTACK))
        {
            Announce(TargetingStatus.HIT_ENEMY_COUNTER, enemy.Hero.m_Id);
        }
        else
        {
            TargetingStatus outcome = PlanMeeting(enemy);
            Announce(outcome, enemy.Hero.m_Id, currentMoveAttackSelfPosition, currentMoveAttackTargetPosition);
        }
    }

    private void Announce(TargetingStatus outcome, int targetId, Vector3 from = default, Vector3 to = default)
    {
        // Points, id and outcome number are what SendSkillForSync takes apart again; for HIT_WALL
        // the first point is the hero's goal and the second the place struck.
        TellCopies(from, to, 0, 0, targetId, (int)outcome);
        currentTargetingStatus = outcome;
    }

    private KyBattleObject? FindNearestCandidate()
    {
        bool isLobby = KyBattleController.IsLobby();
        KyBattleObject? nearest = null;
        float shortest = float.MaxValue;
        foreach (KyBattleObject candidate in GetAffectObjects())
        {
            Vector3 way = candidate.Transform.Position - Position;
            // Only the height above the hero counts here; enemies far below remain candidates.
            if (!isLobby && (candidate.m_Type != TARGET_TYPE.PLAYER || way.Y >= TooHigh)) continue;
            if (candidate.Hp < 1 || candidate.IsHide() || way.Length() > shortest) continue;
            // The sight test comes before shortest is updated, so a hidden nearer candidate does
            // not shut out a visible one farther off.
            if (!heroControl.CheckRaycastTarget(candidate, float.MaxValue, SightHeightRatio)) continue;
            nearest = candidate;
            shortest = way.Length();
        }
        return nearest;
    }

    /// <summary>
    /// The wall must be nearer by at least targetingWidth. With a width of 2 and an enemy at 10, a
    /// wall at 7 wins, while one at 9 leaves the enemy as the target.
    /// </summary>
    private bool IsWallBefore(KyBattleHeroControl enemy) =>
        Vector3.Distance(Position, enemy.Transform.Position) - Vector3.Distance(Position, currentWallHitPosition) >= targetingWidth;

    /// <summary>The two meet halfway; to an enemy who cannot be moved the hero goes all the way.</summary>
    private TargetingStatus PlanMeeting(KyBattleHeroControl enemy)
    {
        Vector3 there = enemy.Transform.Position;
        if (!enemy.CanPull)
        {
            // Stops the hero where the bodies touch: with radii of 0.5 each and an enemy 10 away,
            // it travels 9.
            currentMoveAttackSelfPosition = there + (Position - there).Normalized() * (Hero.Radius + enemy.Hero.Radius);
            currentMoveAttackTargetPosition = there;
            return TargetingStatus.HIT_ENEMY_WHILE_CAN_NOT_PULL;
        }
        // The higher of the two heights is taken. If nothing is overhead within Headroom, a ray
        // back down looks for a floor; it reaches no lower than the middle, so it can raise the
        // meeting point but not sink it. Under a low ceiling the middle stays as it is.
        Vector3 middle = ((Position + there) / 2) with { Y = MathF.Max(Position.Y, there.Y) };
        if (!Physics.RayCast(middle, Vector3.UnitY, out _, Headroom, StageMask)
            && Physics.RayCast(middle + Vector3.UnitY * Headroom, -Vector3.UnitY, out RayHit floor, Headroom, StageMask))
            middle = floor.Point;
        // Each stops one radius short of the middle: from 0 and 10 with radii of 0.5, they end at
        // 4.5 and 5.5.
        currentMoveAttackSelfPosition = middle + (Position - middle).Normalized() * Hero.Radius;
        currentMoveAttackTargetPosition = middle + (there - middle).Normalized() * enemy.Hero.Radius;
        return TargetingStatus.HIT_ENEMY;
    }

    /// <summary>Finds where the head strikes a wall, and where the hero then goes.</summary>
    private bool FindWall()
    {
        Vector3 chest = Position + Vector3.UnitY * (Hero.Height / 2);
        // ProbeFar runs only when nothing was found close by. Either one fills both wall
        // positions.
        if (!ProbeNear(chest, out RayHit? last) && !ProbeFar(chest, out last)) return false;

        Vector3 way = currentWallHitPosition - chest;
        // The wide probes can touch something off to the side, so a ray from the chest checks the
        // way there; whatever stands before it becomes the hit.
        if (Physics.RayCast(chest, way.Normalized(), out RayHit before, way.Length(), StageMask)) last = TakeHit(before);
        // Without a cast hit there is no point to step back from, so the crowded place is kept.
        if (last is { } hit && Physics.OverlapSphere(currentWallMovePosition, Hero.Radius * FreeShare, overlaps, StageMask) > 0)
            currentWallMovePosition = hit.Point - Hero.Transform.Forward * StandOff;

        if (!Physics.RayCast(currentWallMovePosition, -Vector3.UnitY, out RayHit floor, DeepestFloor, StageMask)) return true;
        // A floor at or below the hero's feet keeps the present height, and only a higher one
        // lifts the goal. With the hero at 1, a floor at 0 gives 1 and a floor at 3 gives 3.
        currentWallMovePosition = floor.Point.Y <= Position.Y ? currentWallMovePosition with { Y = Position.Y } : floor.Point;
        return true;
    }

    /// <summary>Close by, the whole width counts for lands only: a wall beside the hero must not catch the head.</summary>
    /// <param name="cast">the hit, unless the probe began inside the wall</param>
    private bool ProbeNear(Vector3 chest, out RayHit? cast)
    {
        cast = null;
        Collider? touched = OverlapProbe(chest);
        if (touched != null && touched.SceneObject.Tag == LandTag)
        {
            TakeOverlap(touched, chest);
            return true;
        }
        // The wide cast counts only if it meets a land and nothing already overlaps the probe.
        // Otherwise the thin ray overwrites hit, so that only what lies straight ahead is taken.
        bool isLandAhead = CastProbe(chest, wallCheckStartDistance, out RayHit hit) && touched == null
            && hit.Collider.SceneObject.Tag == LandTag;
        if (!isLandAhead && !Physics.RayCast(chest, Hero.Transform.Forward, out hit, wallCheckStartDistance, StageMask)) return false;
        cast = TakeHit(hit);
        return true;
    }

    /// <inheritdoc cref="ProbeNear" path="/param"/>
    private bool ProbeFar(Vector3 chest, out RayHit? cast)
    {
        cast = null;
        // Starts where ProbeNear left off and covers the rest: with a throw of 10 and a start of
        // 2, the cast is 8 long.
        Vector3 start = chest + Hero.Transform.Forward * wallCheckStartDistance;
        Collider? touched = OverlapProbe(start);
        if (touched != null) TakeOverlap(touched, start);
        else if (CastProbe(start, maxThrowDistance - wallCheckStartDistance, out RayHit hit)
            || Physics.RayCast(start, Hero.Transform.Forward, out hit, maxThrowDistance - wallCheckStartDistance, LayerFlag.StageCollider))
            cast = TakeHit(hit);
        else return false;
        return true;
    }

    /// <summary>The unseen fence holds a head that flies straight at it, not one that passes along it.</summary>
    private Vector3 ProbeHalfSize => new(targetingWidth / 2, ProbeThickness, ProbeThickness);

    /// <summary>
    /// The probe is a thin slab across the hero's facing; a targetingWidth of 2 reaches 1 to either
    /// side.
    /// </summary>
    private Collider? OverlapProbe(Vector3 centre) =>
        Physics.OverlapBox(centre, ProbeHalfSize, Hero.Transform.Rotation, overlaps, LayerFlag.Default) > 0 ? overlaps[0] : null;

    private bool CastProbe(Vector3 centre, float length, out RayHit hit) =>
        Physics.BoxCast(centre, ProbeHalfSize, Hero.Transform.Rotation, Hero.Transform.Forward, out hit, length, LayerFlag.Default);

    private void TakeOverlap(Collider wall, Vector3 centre)
    {
        // An overlap has no normal to step off along, so the hero's goal is the centre of the
        // probe.
        currentWallHitPosition = wall.ClosestPoint(centre);
        currentWallMovePosition = centre;
    }

    private RayHit TakeHit(RayHit hit)
    {
        currentWallHitPosition = hit.Point;
        // Two radii along the normal leave one radius free between body and wall: a radius of 0.5
        // puts the centre 1 away.
        currentWallMovePosition = hit.Point + hit.Normal * (Hero.Radius * 2);
        return hit;
    }
}
