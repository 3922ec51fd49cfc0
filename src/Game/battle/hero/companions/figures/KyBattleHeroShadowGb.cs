/*
 * Lays a flat image on the ground beneath the companion. After Initialize has supplied the
 * companion's control, AfterFrameStep moves root to the companion's feet, and Project casts a ray
 * down from the attached bone to place, tilt and shrink the image. Until then AfterFrameStep
 * returns at once.
 */
namespace Vandrix;

/// <summary>The shadow of the companion who comes for her hero's special.</summary>
[StepOrder(100)]
public sealed class KyBattleHeroShadowGb : Component
{
    private const float FarthestFromCamera = 25, HighestAboveGround = 8, RayLift = 0.1f, RootLift = 0.03f;

    public HumanBone m_attachBone = HumanBone.Spine;
    public Image? m_image;
    /// <summary>At the greatest height.</summary>
    public float m_minScale = 0.1f;
    /// <summary>Goes along with the companion; the shadow lies below it with its x and y along the world's x and z.</summary>
    [TemplateField(Required = true)] public SceneObject root = null!;

    private KyBattleHeroGbControl? m_parentHeroGbControl;
    private Transform? m_attachTrans;
    private float m_baseScale = 1;
    private Transform m_trans = null!;
    private int m_layerMask;

    public void Initialize(KyBattleHeroGbControl gbControl)
    {
        m_parentHeroGbControl = gbControl;
        Transform? bone = gbControl.HeroAnimation.AnimatorLink.GetBone(m_attachBone);
        // A model without the chosen bone casts its shadow from the companion's own transform.
        m_attachTrans = bone != null ? bone : gbControl.Transform;
    }

    protected override void CreationStep()
    {
        m_trans = Transform;
        m_baseScale = m_trans.LocalScale.X;
        m_layerMask = LayerMask.Of("Default", "StageColliderNoHitHero");
        if (m_image == null) m_image = GetComponent<Image>();
    }

    protected override void AfterFrameStep()
    {
        if (m_parentHeroGbControl == null || m_attachTrans == null || m_image == null) return;

        Vector3 place = m_parentHeroGbControl.Transform.Position;
        root.Transform.Position = place + Vector3.UnitY * RootLift;
        // Without a main camera the shadow counts as near, so distance does not hide it.
        bool isFar = App.MainCamera != null && Vector3.Distance(App.MainCamera.Transform.Position, m_trans.Position) > FarthestFromCamera;
        // Project comes last, so a hidden or distant companion costs no ray cast.
        m_image.Enabled = m_parentHeroGbControl.IsShowing() && !isFar && Project(m_attachTrans.Position, place);
    }

    /// <returns>whether there is ground to lie on</returns>
    private bool Project(Vector3 bone, Vector3 place)
    {
        // The ray starts a little above the bone so that a bone level with the ground still meets
        // it; the lift is added to the ray's length and taken off the hit distance again.
        Vector3 start = bone + Vector3.UnitY * RayLift;
        if (!Physics.RayCast(start, -Vector3.UnitY, out RayHit hit, HighestAboveGround + RayLift, m_layerMask, TriggerHits.Ignore))
            return false;

        m_trans.LocalPosition = new Vector3(bone.X - place.X, bone.Z - place.Z, 0);
        // Root's local y runs along the world's z, so a world normal (x, y, z) becomes (x, z, -y).
        // Level ground, (0, 1, 0), gives (0, 0, -1), which needs no turn.
        m_trans.LocalRotation = Maths.FromTo(-Vector3.UnitZ, new Vector3(hit.Normal.X, hit.Normal.Z, -hit.Normal.Y));
        // With a base scale of 1 and a least scale of 0.1, a bone 4 above the ground is hit at
        // 4.1, which is half of 8, and the scale becomes 0.55.
        m_trans.LocalScale = new Vector3(Maths.Lerp(m_baseScale, m_minScale, (hit.Distance - RayLift) / HighestAboveGround));
        return true;
    }
}
