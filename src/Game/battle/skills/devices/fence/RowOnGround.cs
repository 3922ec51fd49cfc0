/*
 * Sets a row of model copies on the ground under a stretched effect. StartStep places them once,
 * flat; FrameStep then scales their height up while the effect plays in and down afterwards.
 */
namespace Vandrix;

/// <summary>Plants copies of one model on the ground below an effect that is stretched along its x. They grow and wilt with it.</summary>
public sealed class RowOnGround : Component
{
    private const int MostCopies = 80;
    private const float DeepestGround = 12, GrowthSeconds = 0.25f;

    [TemplateField(Required = true)] public SceneObject Model = null!;
    [TemplateField(Required = true)] public KyBattleFxInOutEffect Effect = null!;
    public float Spacing = 1;

    private readonly List<Transform> m_copies = [];
    private SceneObject? m_row;
    private float m_grown;

    protected override void StartStep()
    {
        // Not a child: it would be stretched.
        m_row = new SceneObject("RowOnGround");
        KyBattle3dRoot.Regist(m_row, true);
        // A length of 10 at spacing 1.5 gives 7 copies; the shortest effect still gets one.
        int count = Math.Clamp((int)MathF.Round(Transform.LocalScale.X / Spacing), 1, MostCopies);
        for (int i = 0; i < count; i++)
        {
            // Copies stand in the middle of equal shares of the local span from -0.5 to 0.5: of
            // four, the first is at -0.375.
            Vector3 above = Transform.TransformPoint(Vector3.UnitX * ((i + 0.5f) / count - 0.5f));
            const int Floors = LayerFlag.DefaultAndStageCollider;
            // Where no ground lies within reach, the row keeps a gap.
            if (!Physics.RayCast(above, -Vector3.UnitY, out RayHit ground, DeepestGround, Floors, TriggerHits.Ignore)) continue;
            // Every second copy is turned half round.
            SceneObject copy = Copy(Model, ground.Point, Transform.Rotation * Maths.Euler(0, 180 * i, 0), m_row.Transform);
            copy.Transform.LocalScale = Vector3.Zero;
            copy.SetActive(true);
            m_copies.Add(copy.Transform);
        }
    }

    protected override void FrameStep()
    {
        float grown = Maths.MoveTowards(m_grown, Effect.IsInPlayIn ? 1 : 0, KyGameTimer.Obj.deltaTime / GrowthSeconds);
        if (grown == m_grown) return;
        m_grown = grown;
        foreach (Transform copy in m_copies) copy.LocalScale = new Vector3(1, grown, 1);
    }

    /// <summary>
    /// The row is no child of the effect, so it has to be destroyed by hand.
    /// </summary>
    protected override void DestructionStep() => Destroy(m_row);
}
