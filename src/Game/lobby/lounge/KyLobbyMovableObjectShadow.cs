/*
 * Keeps a flat image on the ground below m_attachTrans, updated in AfterFrameStep. Each pass casts
 * a ray down from the followed object, shows or hides the image by the result, and then sets
 * place, tilt and size from the hit. m_attachTrans has to be set before the first pass, because
 * the shadow destroys its own scene object whenever it finds none.
 */
namespace Vandrix;

/// <summary>The blot below something that flies about: it lies on the ground, and is the smaller the farther off that is.</summary>
[StepOrder(100)]
public sealed class KyLobbyMovableObjectShadow : Component
{
    /// <summary>
    /// SquaredSight is compared with a squared distance, so 625 means 25 units.
    /// </summary>
    private const float SquaredSight = 625, Lift = 0.1f;
    private const int Ground = LayerFlag.Default | LayerFlag.StageColliderNoHitHero;

    /// <summary>The shadow goes with it.</summary>
    public Transform? m_attachTrans;
    public Image? m_image;
    public float m_maxDist = 20, m_minScale = 0.1f;
    private float m_baseScale = 1;

    protected override void CreationStep()
    {
        m_baseScale = Transform.LocalScale.X;
        if (m_image == null) m_image = GetComponent<Image>();
    }

    protected override void EnablingStep()
    {
        if (m_image == null) Enabled = false;
    }

    protected override void StartStep() => KyBattle3dRoot.Regist(SceneObject, true);

    protected override void AfterFrameStep()
    {
        if (m_attachTrans == null)
        {
            Destroy(SceneObject);
            return;
        }
        Vector3 from = m_attachTrans.Position + new Vector3(0, Lift, 0);
        RayHit ground = default;
        // The ray starts Lift higher, so its length grows by Lift too. An earlier test that fails
        // leaves ground at default, hence the return before it is read.
        bool isSeen = m_attachTrans.SceneObject.ActiveInHierarchy && IsNearCamera(from)
            && Physics.RayCast(from, -Vector3.UnitY, out ground, m_maxDist + Lift, Ground, TriggerHits.Ignore);
        m_image!.Enabled = isSeen;
        if (!isSeen) return;

        Transform.Position = ground.Point + new Vector3(0, Lift, 0);
        Transform.Rotation = Maths.FromTo(Vector3.UnitY, ground.Normal);
        // With a base of 1 and the default limits, a drop of 10 out of 20 gives a scale of 0.55.
        Transform.LocalScale = new Vector3(Maths.Lerp(m_baseScale, m_minScale, MathF.Max(0, ground.Distance - Lift) / m_maxDist));
    }

    private static bool IsNearCamera(Vector3 place) =>
        App.MainCamera == null || Vector3.DistanceSquared(App.MainCamera.Transform.Position, place) <= SquaredSight;
}
