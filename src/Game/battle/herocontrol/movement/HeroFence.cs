using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>
/// The unseen fence along the brinks. A body that flies runs into it by itself; whatever shifts or warps a hero asks here.
/// </summary>
public sealed class HeroFence(KyBattleHeroControl control) : HeroTopic(control)
{
    private const float DeepestGround = 200;
    private const int Passes = 2;

    /// <summary>For what throws heroes out on purpose, or takes them home through all walls.</summary>
    private bool IsOpen => Control.IsPenetrateWall || Hero.IsFallDeathDebuff;

    /// <summary>Turns a way along the fence that it would lead through.</summary>
    public Vector3 StayInside(Vector3 way)
    {
        if (IsOpen) return way;
        for (int pass = 0; pass < Passes; pass++)
        {
            Vector3 across = Flat(way), direction = across.Normalized();
            if (direction == Vector3.Zero || !IsHit(direction, across.Length() + Hero.Radius, out RayHit fence)) return way;
            float share = -Vector3.Dot(direction, fence.Normal), room = MathF.Max(0, fence.Distance * share - Hero.Radius);
            way += fence.Normal * MathF.Max(0, across.Length() * share - room);
        }
        // In a corner there is nowhere to go.
        return IsHit(Flat(way).Normalized(), Flat(way).Length() + Hero.Radius / 2, out _) ? way with { X = 0, Z = 0 } : way;
    }

    /// <summary>
    /// The last place before the fence when a warp would end beyond it, above nothing. Across a gap there is ground again.
    /// </summary>
    public Vector3 FindPlace(Vector3 place)
    {
        Vector3 lift = Vector3.UnitY * Hero.Height, way = Flat(place - Position);
        if (IsOpen || Control.HitsStage(place + lift, -Vector3.UnitY, out _, DeepestGround)) return place;
        if (!IsHit(way.Normalized(), way.Length(), out RayHit fence)) return place;
        Vector3 last = Position + way.Normalized() * MathF.Max(0, fence.Distance - Hero.Radius);
        float ground = Control.HitsStage(last + lift, -Vector3.UnitY, out RayHit floor, DeepestGround) ? floor.Point.Y : last.Y;
        return last with { Y = MathF.Max(ground, place.Y) };
    }

    private bool IsHit(Vector3 direction, float length, out RayHit fence)
    {
        fence = default;
        return direction != Vector3.Zero
            && Physics.RayCast(Position + KneeHeight, direction, out fence, length, LayerFlag.StageCollider, TriggerHits.Ignore);
    }
}
