/*
 * Belts move this object by contact: the stay callbacks collect the belts it touches, and the next
 * fixed step adds up their scroll, empties the list and shifts the position, stopping short of
 * walls. A belt therefore carries only while contact keeps being reported.
 */
namespace Vandrix;

/// <summary>Something other than a hero that belts carry along.</summary>
public sealed class KyConveyableObject : Component
{
    /// <summary>How far it stays from a wall that it is carried against.</summary>
    private const float WallMargin = 0.3f;

    private readonly List<KyBeltConveyor> m_beltConveyorList = [];

    protected override void FixedStep()
    {
        if (m_beltConveyorList.Count == 0) return;
        Vector3 way = Vector3.Zero;
        foreach (KyBeltConveyor belt in m_beltConveyorList)
            if (belt != null) way += belt.GetScrollVec(Transform.Position) * Time.FixedStep;
        m_beltConveyorList.Clear();
        if (way == Vector3.Zero) return;

        // The ray looks WallMargin further than the step, so a wall just beyond it also shortens
        // the way: with a step of 0.1 and a wall 0.35 ahead, 0.05 remains.
        Vector3 start = Transform.Position + Vector3.UnitY * WallMargin, direction = way.Normalized();
        if (Physics.RayCast(start, direction, out RayHit wall, way.Length() + WallMargin, LayerFlag.DefaultAndStageCollider, TriggerHits.Ignore))
            way = direction * MathF.Max(0, wall.Distance - WallMargin);
        Transform.Position += way;
    }

    protected override void TriggerStayStep(Collider other) => Touch(other.SceneObject);
    protected override void CollisionStayStep(Collision collision) => Touch(collision.Collider.SceneObject);

    private void Touch(SceneObject other)
    {
        if (other.Tag != KyBeltConveyor.BeltTag || !other.TryGetComponent(out KyBeltConveyor? belt) || m_beltConveyorList.Contains(belt))
            return;

        // The belts of skills are for heroes.
        if (belt.m_priority >= PULL_PRIORITY.SKILL) return;
        // Without a KyBattleObject there is no side to test, and the belt carries it.
        if (!SceneObject.TryGetComponent(out KyBattleObject? own) || belt.IsTargetGroupId(own.m_GroupId)) m_beltConveyorList.Add(belt);
    }
}
