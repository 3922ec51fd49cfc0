/*
 * Supplies the height and floor rules of an AttachedPosition through Lift and Settle. The first
 * height that Lift sees becomes the resting one unless InitFollowY has set it before; from then on
 * Learn adjusts it slowly. ResetFollowY only drops the flag, so the next Lift takes its height as
 * the new resting one.
 */
namespace Vandrix;

/// <summary>An attachment that learns how high the followed thing rests, follows it upwards only, and can lie on the floor.</summary>
public sealed class KyAttachPosition : AttachedPosition
{
    private const int SteadySamples = 20;
    private const float SteadyHeight = 0.5f, SmallestChange = 0.1f, RayAbove = 0.1f, DeepestFloor = 50;

    private bool m_isInitFollowDistY;
    private float m_followDistY, m_followDistYAve;
    private int m_followDistYAveCounter;

    protected override bool EmitsByDistance => ParticleSystemUtility.IsUseDistanceInChildren(SceneObject);

    /// <summary>The present difference of height is the resting one.</summary>
    public void InitFollowY()
    {
        Transform? followed = m_followParam.followTransform;
        if (m_attachTransform != null && followed != null) InitFollowY(followed.Position.Y - m_attachTransform.Position.Y);
    }

    public void InitFollowY(float aDistY)
    {
        m_followDistY = m_followDistYAve = aDistY;
        m_isInitFollowDistY = true;
    }

    public void ResetFollowY() => m_isInitFollowDistY = false;

    protected override float Lift(float height)
    {
        if (m_isInitFollowDistY) Learn(height);
        else InitFollowY(height);
        // With a resting height of 1.5, a height of 2 lifts by 0.5 and a height of 1 by nothing.
        return MathF.Max(0, height - m_followDistY);
    }

    protected override Vector3 Settle(Vector3 place)
    {
        if (!m_followParam.isFloorTracking) return place;
        // The ray starts a little above the place so that a floor at exactly that height is still
        // hit; its length grows by the same amount, which keeps the reach at 50 below the place.
        // Without a hit the place stays as it is.
        Vector3 above = place + Vector3.UnitY * RayAbove;
        const int ground = LayerFlag.DefaultAndStageCollider;
        return Physics.RayCast(above, -Vector3.UnitY, out RayHit floor, DeepestFloor + RayAbove, ground) ? floor.Point : place;
    }

    private void Learn(float height)
    {
        // Must be judged before the sample is mixed into the average, or the jump would look half
        // as large.
        bool isSteady = MathF.Abs(height - m_followDistYAve) < SteadyHeight;
        m_followDistYAve = (height + m_followDistYAve) / 2;
        m_followDistYAveCounter = isSteady ? m_followDistYAveCounter + 1 : 0;
        if (m_followDistYAveCounter < SteadySamples) return;
        m_followDistYAveCounter = 0;
        if (MathF.Abs(m_followDistY - m_followDistYAve) > SmallestChange) m_followDistY = m_followDistYAve;
    }
}
