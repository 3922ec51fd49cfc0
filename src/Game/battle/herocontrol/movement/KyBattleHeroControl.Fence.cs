namespace Vandrix;

// The unseen fence along the brinks. A body that flies runs into it by itself; whatever shifts or warps a hero asks here.
public partial class KyBattleHeroControl
{
    private const float DeepestGround = 200;
    private const int FencePasses = 2;

    /// <summary>For what throws heroes out on purpose, or takes them home through all walls.</summary>
    private bool IsFenceOpen => IsPenetrateWall || m_hero.IsFallDeathDebuff;

    /// <summary>Turns a way along the fence that it would lead through.</summary>
    private Vector3 StayInsideFence(Vector3 way)
    {
        if (IsFenceOpen) return way;
        for (int pass = 0; pass < FencePasses; pass++)
        {
            Vector3 across = Flat(way), direction = across.Normalized();
            if (direction == Vector3.Zero || !HitsFence(direction, across.Length() + m_hero.Radius, out RayHit fence)) return way;
            float share = -Vector3.Dot(direction, fence.Normal), room = MathF.Max(0, fence.Distance * share - m_hero.Radius);
            way += fence.Normal * MathF.Max(0, across.Length() * share - room);
        }
        // In a corner there is nowhere to go.
        return HitsFence(Flat(way).Normalized(), Flat(way).Length() + m_hero.Radius / 2, out _) ? way with { X = 0, Z = 0 } : way;
    }

    /// <summary>The last place before the fence when a warp would end beyond it, above nothing. Across a gap there is ground again.</summary>
    private Vector3 InsideFence(Vector3 place)
    {
        Vector3 lift = Vector3.UnitY * m_hero.Height, way = Flat(place - Position);
        if (IsFenceOpen || HitsStage(place + lift, -Vector3.UnitY, out _, DeepestGround)) return place;
        if (!HitsFence(way.Normalized(), way.Length(), out RayHit fence)) return place;
        Vector3 last = Position + way.Normalized() * MathF.Max(0, fence.Distance - m_hero.Radius);
        float ground = HitsStage(last + lift, -Vector3.UnitY, out RayHit floor, DeepestGround) ? floor.Point.Y : last.Y;
        return last with { Y = MathF.Max(ground, place.Y) };
    }

    private bool HitsFence(Vector3 direction, float length, out RayHit fence)
    {
        fence = default;
        return direction != Vector3.Zero
            && Physics.RayCast(Position + KneeHeight, direction, out fence, length, LayerFlag.StageCollider, TriggerHits.Ignore);
    }
}
