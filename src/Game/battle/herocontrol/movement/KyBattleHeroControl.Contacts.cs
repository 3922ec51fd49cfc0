namespace Vandrix;

// What the physics tell of the hero, handed to whom it concerns.
public partial class KyBattleHeroControl
{
    /// <summary>Whether it is the body that touches something, and not what reaches further.</summary>
    protected internal bool IsBodyContact => Physics.OwnCollider == m_colliderDamage;

    protected override void CollisionStayStep(Collision collision)
    {
        SceneObject other = collision.SceneObject;
        if (other.Tag.Contains("MovableObject", StringComparison.Ordinal) || !m_hero.IsReady()) return;
        Walls.Touch(collision);
        Belts.Touch(other);
    }

    protected override void TriggerEnterStep(Collider other) => Areas.Enter(other);

    protected override void TriggerStayStep(Collider other)
    {
        Parting.Touch(other);
        Areas.Stay(other);
    }

    protected override void TriggerExitStep(Collider other) => Areas.Exit(other);

    /// <summary>The hero has been stuck in the stage for some time.</summary>
    /// <param name="isSecond">the rescue before was no help</param>
    /// <returns>whether the next one is a second one</returns>
    protected internal virtual bool onInWall(bool isSecond)
    {
        Warp(Walls.FindWayOut(isSecond), updateTargetPosition: false, isResetMove: true);
        return true;
    }
}
