namespace Vandrix;

/// <summary>Remembers where its hero's hatch comes out, and takes her there.</summary>
public sealed class KyBattleSkillTeleportDoor : Component, IPlacedSpecial
{
    private const float CeilingReach = 5;

    private KyBattleHeroControl owner = null!;

    public Vector3 DoorPos { get; private set; }

    /// <summary>It comes out beside a friend, not where it goes in.</summary>
    public bool IsHasTarget { get; private set; }

    public void Setup(KyBattleHeroControl ctrl) => owner = ctrl;

    public void CreateTeleportDoor(Vector3 pos, bool hastarget)
    {
        DoorPos = pos;
        IsHasTarget = hastarget;
    }

    /// <summary>Before the target; beside the hero, when there is none or it is near.</summary>
    public Vector3 Place(KyBattleObject? target, out bool isAtTarget)
    {
        float gap = owner.HeroReal.HeroSpecialParamGrowth.Skill01Param01;
        Vector3 place = owner.Transform.Position;
        isAtTarget = target != null && Vector3.DistanceSquared(place, target.Transform.Position) >= gap;
        CreateTeleportDoor(FloorAround(isAtTarget ? PointBefore(target!, gap) : place), isAtTarget);
        return DoorPos;
    }

    public void PlaceAsOwnerDid(Vector3 point, bool isAtTarget) => CreateTeleportDoor(point, isAtTarget);

    public void ExecuteTeleport() => owner.Warp(DoorPos, updateTargetPosition: false, isResetMove: true);

    /// <summary>The floor as seen from the ceiling, so that a point inside a slope comes out on top of it.</summary>
    private Vector3 FloorAround(Vector3 point)
    {
        bool hasRoof = owner.HitsStage(point, Vector3.UnitY, out RayHit roof, CeilingReach);
        return owner.SpecialSkill.FloorBelow(hasRoof ? roof.Point : point + Vector3.UnitY * CeilingReach);
    }

    /// <summary>So far from the target towards the hero, or half the way to a wall in between.</summary>
    private Vector3 PointBefore(KyBattleObject target, float gap)
    {
        Vector3 start = target.Transform.Position + Vector3.UnitY;
        Vector3 direction = ((owner.Transform.Position - start) with { Y = 0 }).Normalized();
        return owner.HitsStage(start, direction, out RayHit wall, gap) ? (start + wall.Point) / 2 : start + direction * gap;
    }
}
