/*
 * Moves the hero to its circle, or to the nearest fitting place when a wall is in between.
 * EndInternal fixes the circle, RunWarpProcess waits out frozen time and makes the hero vanish,
 * and WarpToPosition, run on the owner's client after the delay, searches the stage with rays and
 * sends the result to the copies.
 */
using System.Collections;

namespace Vandrix;

/// <summary>A warp without a blow. Where a wall stands in the way, the hero comes out on top of it or beyond.</summary>
public sealed class KyHeroActionWarpToRideOn(KySkillParamGrowth growth) : CircleWarp(growth)
{
    private const float HighestWall = 5.1f;
    private const int StageLayers = LayerFlag.DefaultAndStageCollider;

    private readonly RayHit[] m_hits = new RayHit[32];

    /// <summary>The hero travels in a state that still counts as the hold; a copy may be on its way out of that.</summary>
    protected override bool IsBetweenPlaces => Hero.IsHeroAction() || Hero.IsHeroActionStart();

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        base.EndInternal(totalElapsedTime, fromPosition, toPosition);
        // Checked after the base call, which on a copy may first clear an outdated cancellation.
        if (totalElapsedTime < chargeTime || isForeCancelWarp) return;
        Release(totalElapsedTime, toPosition);
        heroControl.StartRoutine(RunWarpProcess());
    }

    private IEnumerator RunWarpProcess()
    {
        Hero.HeroActionAfter();
        while (KyBattleTimeScaleManager.IsFreezeTime()) yield return null;
        // Comes after the wait, so a hero that has died meanwhile neither counts a use nor
        // vanishes.
        if (Hero.Hp < 1) yield break;
        CountUse();
        Vanish(() => WarpToPosition(Circle));
    }

    private void WarpToPosition(Vector3 targetPosition)
    {
        Vector3 forward = Hero.Transform.Forward;
        float lift = Hero.Height;
        // Cast at the hero's full height, so lower obstacles do not stop it; the ray down at the
        // end puts it on top of them.
        if (Physics.RayCast(Position + Vector3.UnitY * lift, forward, out RayHit wall, finalDistanceToTarget, StageLayers))
        {
            Vector3 foot = GroundAt(Position + forward * (wall.Distance - Hero.Radius));
            // A roof over the foot of the wall means that there is no way up, and the hero stays
            // in front of it.
            if (RaycastIgnoreTag(foot + Vector3.UnitY * Hero.Radius, Vector3.UnitY, out _, lift + HighestWall - Hero.Radius,
                "NotBlockWarpRoof")) targetPosition = foot;
            else
            {
                lift += HighestWall;
                // Only the way beyond the wall is left to search. With a circle at 8 and the wall
                // at 5 that is 3. A higher wall hit at 2 stops a hero of radius 0.4 at 1.6 from
                // the foot; without one the circle stands.
                float rest = finalDistanceToTarget - wall.Distance;
                if (Physics.RayCast(foot + Vector3.UnitY * HighestWall, forward, out RayHit higher, rest, StageLayers))
                    targetPosition = foot + forward * (higher.Distance - Hero.Radius);
            }
        }
        // The raised lift starts this ray above the wall, so it finds the top or the ground
        // beyond.
        if (RaycastIgnoreTag(targetPosition + Vector3.UnitY * lift, -Vector3.UnitY, out RayHit floor, DeepestLanding, "LandPoint"))
            targetPosition = floor.Point;
        WarpAndShowEffect(targetPosition, forward, Sync.WarpToPoint);
    }

    /// <summary>Finds the nearest hit on anything without that tag.</summary>
    private bool RaycastIgnoreTag(Vector3 origin, Vector3 direction, out RayHit nearest, float maxDistance, string ignoreTagName)
    {
        nearest = default;
        bool isFound = false;
        // Compares the distances itself and so does not depend on the order of the hits.
        foreach (RayHit hit in m_hits.AsSpan(0, Physics.RayCastAll(origin, direction, m_hits, maxDistance, StageLayers)))
        {
            if (hit.SceneObject.Tag == ignoreTagName || (isFound && hit.Distance >= nearest.Distance)) continue;
            nearest = hit;
            isFound = true;
        }
        return isFound;
    }
}
