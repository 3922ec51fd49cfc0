/*
 * Collects the belts that the hero touches, adds up their speeds and shifts the hero by the sum.
 * Touch fills the list, Move uses it and Forget with Moment.Step empties it, so contacts must come
 * in after one Forget and before the Move that is to use them. For the local player Move itself
 * decides whether the hero rides; for others SyncRiding sets it and Move obeys.
 */
using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>The belts that carry the hero along. Its owner decides whether it rides one.</summary>
public sealed class HeroBelts(KyBattleHeroControl control) : HeroTopic(control)
{
    private readonly List<KyBeltConveyor> m_beltConveyorList = [];
    private Vector3 m_preBeltConveyorSpeed;
    private bool m_isOnBeltConveyor, m_ignoreBeltConveyor;

    public bool IsTouching => m_beltConveyorList.Count > 0;
    public bool IsRiding => m_isOnBeltConveyor;

    /// <summary>What the belts have given the hero in the last step, in metres a second.</summary>
    public Vector3 Speed => m_preBeltConveyorSpeed;

    /// <summary>One of them does not let the hero take a land on its way.</summary>
    public bool CarryPastLands => m_beltConveyorList.Exists(static belt => !belt.m_canCapture);

    /// <summary>
    /// For the local player the next Move overwrites this.
    /// </summary>
    public void SyncRiding(bool isRiding) => m_isOnBeltConveyor = isRiding;

    /// <summary>Until its animation enters another state, no belt carries the hero.</summary>
    public void SetIgnored(bool isIgnored) => m_ignoreBeltConveyor = isIgnored;

    /// <summary>
    /// A step's end drops the contacts alone: speed and riding stay readable until the next Move.
    /// Death clears those two but leaves the contacts to the step.
    /// </summary>
    public override void Forget(Moment moment)
    {
        switch (moment)
        {
            case Moment.Step:
                m_beltConveyorList.Clear();
                break;
            case Moment.State:
                m_ignoreBeltConveyor = false;
                break;
            case Moment.Death:
                m_preBeltConveyorSpeed = Vector3.Zero;
                m_isOnBeltConveyor = false;
                break;
        }
    }

    public void Cancel()
    {
        m_beltConveyorList.Clear();
        m_preBeltConveyorSpeed = Vector3.Zero;
        m_isOnBeltConveyor = false;
    }

    /// <summary>
    /// Asks for no side, rule or priority, unlike the overload for scene objects, which ends here
    /// once its checks are passed. Null and repeats are passed over.
    /// </summary>
    public void Touch(KyBeltConveyor? belt)
    {
        if (belt != null && !m_beltConveyorList.Contains(belt)) m_beltConveyorList.Add(belt);
    }

    /// <summary>Takes a belt in that may carry this hero.</summary>
    public void Touch(SceneObject obj)
    {
        if (obj.Tag != KyBeltConveyor.BeltTag || !obj.TryGetComponent(out KyBeltConveyor? belt) || !belt.IsTargetGroupId(Hero.GroupId))
            return;
        if (Rule.IsIn(Rule.ShunsBelts)) return;
        if (belt.m_isIgonoreCounterMuteki && Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_COUNTER_ATTACK)) return;
        if (belt.m_priority >= PULL_PRIORITY.SKILL && Hero.IsMuteki(true)) return;
        Touch(belt);
    }

    /// <summary>
    /// Equal priority does not count as stronger.
    /// </summary>
    public bool HasStrongerThan(PULL_PRIORITY priority)
    {
        foreach (KyBeltConveyor belt in m_beltConveyorList)
            if (priority < belt.m_priority) return true;
        return false;
    }

    public void Move(ref Vector3 slide)
    {
        bool canRide = (Control.IsLocalPlayer || m_isOnBeltConveyor) && !Control.IsDead && !m_ignoreBeltConveyor;
        // Null means that no belt carries the hero. A sum of zero, as of two opposed belts, still
        // counts as riding.
        Vector3? speed = canRide ? SumOfBelts() : null;
        if (Control.IsLocalPlayer) m_isOnBeltConveyor = speed is not null;
        m_preBeltConveyorSpeed = speed is null ? Vector3.Zero : StopBeltAtWall(speed.Value);
        slide += m_preBeltConveyorSpeed * Time.FixedStep;
    }

    private Vector3? SumOfBelts()
    {
        Vector3? sum = null;
        foreach (KyBeltConveyor belt in m_beltConveyorList)
        {
            if (belt == null || Control.Pushes.Outpulls(belt)) continue;
            // A belt of this priority needs a state row that allows pulling; with no row it is
            // left out.
            if (belt.m_priority == PULL_PRIORITY.HERO_SKILL && Control.State.Row is not { can_pull: true }) continue;
            sum = (sum ?? Vector3.Zero) + belt.GetScrollVec(Position);
        }
        return sum;
    }

    private Vector3 StopBeltAtWall(Vector3 speed)
    {
        Vector3 direction = speed.Normalized();
        // The ray starts at the hero's axis, so the radius is added to the way of one step.
        float reach = speed.Length() * Time.FixedStep + Hero.Radius;
        if (!Control.HitsStage(Position + KneeHeight, direction, out RayHit wall, reach)) return speed;
        if (isIgnoreBeltConveyorRaycastSituation(wall.SceneObject)) return speed;
        // Lets the body's edge just reach the wall. With radius 0.5, a step of 0.02 and speed 10
        // the ray is 0.7 long; a wall at 0.6 leaves 0.1, so the speed becomes 5. A wall nearer
        // than the radius gives 0, not a push back.
        return direction * (MathF.Max(0, wall.Distance - Hero.Radius) / Time.FixedStep);
    }

    private bool isIgnoreBeltConveyorRaycastSituation(SceneObject hitObj)
    {
        Transform? parent = hitObj.Transform.Parent;
        if (!Rule.IsIn(Rule.PassesStatues) || parent == null) return false;
        // A statue must match in parent and grandparent, a snowman in its parent alone; anything
        // else stops the belt.
        return hitObj.Name switch
        {
            "position" => IsCalled(parent, "fx_skill_snowman00_"),
            "pt_skill_statue_stay" => IsCalled(parent, "pt_skill_statue_appear") && IsCalled(parent.Parent, "fx_skill_statue_"),
            _ => false,
        };

        static bool IsCalled(Transform? transform, string part) =>
            transform != null && transform.Name.Contains(part, StringComparison.Ordinal);
    }
}
