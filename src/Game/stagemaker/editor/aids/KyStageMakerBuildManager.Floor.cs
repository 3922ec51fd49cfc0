/*
 * Moves helper colliders along with the hero on each fixed step. One wide floor follows the hero's
 * own ground check through two handlers, while walls and narrow floors go to those nearby cells
 * below which a ray finds nothing. MakeAidRoots has to run before the first FixedStep, because
 * both updates switch its roots on and off. The cubes are made at first need and then only moved,
 * and ReleaseHero takes the handlers off the hero so that the floor can be laid for another.
 */
namespace Vandrix;

// Keeps the builder on the stage: a floor without seams below it, and walls where the stage ends.
public sealed partial class KyStageMakerBuildManager
{
    /// <summary>
    /// Two cells to each side give a square of 5 by 5; without the middle one that leaves 24
    /// directions, and so 24 walls and 24 edge floors.
    /// </summary>
    private const int Reach = 2;
    private const float FarAway = 99999, RayHeight = 1.0001f;

    /// <summary>
    /// A wall is centred on its cell's position, so it reaches 2.5 up and 2.5 down. Edge floors are
    /// 1.01 wide, so that those of cells 1 apart overlap by 0.01 and leave no gap.
    /// </summary>
    private static readonly Vector3 s_floorSize = new(4, 1, 4), s_wallSize = new(1, 5, 1), s_edgeFloorSize = new(1.01f, 1, 1.01f);
    private static readonly Vector3 s_away = new(FarAway, FarAway, -FarAway), s_halfUp = new(0, 0.5f, 0);

    /// <summary>The cells around the builder.</summary>
    private static readonly GridPos[] m_outsideCollisionTargetDirections =
    [
        .. from z in Enumerable.Range(-Reach, 2 * Reach + 1)
           from x in Enumerable.Range(-Reach, 2 * Reach + 1)
           where x != 0 || z != 0
           select new GridPos(x, 0, z),
    ];

    public bool m_outsideCollisionEnabled = true, m_outsideCollisionShow;
    public bool m_outsideGroundCollisionEnabled = true, m_outsideGroundCollisionShow;
    public bool m_GroundCollisionEnabled = true, m_GroundCollisionShow;
    public float m_GroundCollisionExtraHeight = 0.0175f;

    /// <summary>
    /// Both lists run parallel to m_outsideCollisionTargetDirections: index i is the same cell in
    /// all three.
    /// </summary>
    private readonly List<BoxCollider> m_outsideCollisionMap = [], m_outsideGroundCollisionMap = [];
    private Transform m_outsideCollisionRoot = null!, m_outsideGroundCollisionRoot = null!, m_groundCollisionRoot = null!;
    private BoxCollider? m_groundCollider;
    private KyBattleHero? _heroOnFloor;

    /// <summary>From the floor's middle to the ground that it stands for.</summary>
    private Vector3 FloorOffset => new(0, m_GroundCollisionExtraHeight - s_floorSize.Y / 2, 0);

    protected override void FixedStep()
    {
        UpdateGroundCollision();
        UpdateOutsideCollision();
    }

    private void MakeAidRoots()
    {
        m_outsideCollisionRoot = StageMakerObjects.MakeNode("outsideCollisionRoot", Transform);
        m_outsideGroundCollisionRoot = StageMakerObjects.MakeNode("outsideGroundCollisionRoot", Transform);
        m_groundCollisionRoot = StageMakerObjects.MakeNode("groundCollisionRoot", Transform);
    }

    private void UpdateGroundCollision()
    {
        // The floor is laid once for a hero. After that _heroOnFloor is set and the handlers alone
        // move it, so this step only switches the root and the visibility.
        m_groundCollisionRoot.SceneObject.SetActive(m_GroundCollisionEnabled);
        if (m_GroundCollisionEnabled && _heroOnFloor == null && KyBattleController.GetManualPlayer() is KyStageMakerHeroControl hero)
            LayFloor(hero.Hero);
        if (m_groundCollider != null) m_groundCollider.GetComponent<MeshRenderer>()!.Enabled = m_GroundCollisionShow;
    }

    /// <summary>It gives way while the hero looks for ground, and lies where the hero has found it.</summary>
    private void LayFloor(KyBattleHero hero)
    {
        if (m_groundCollider == null) m_groundCollider = MakeCube("GroundCollider", s_floorSize, new Color(1, 1, 0), m_groundCollisionRoot);
        BoxCollider floor = m_groundCollider;
        // Off until the first ground check reports, so that the hero does not stand on a floor
        // which no real ground has confirmed.
        floor.Enabled = false;
        floor.Transform.Position = hero.Transform.Position + FloorOffset;
        hero.OnPreCheckGroundStatusHandler = _ => floor.Enabled = false;
        hero.OnPostCheckGroundStatusHandler = found =>
        {
            // In the air the floor stays off and merely keeps up with the hero. With the default
            // extra height the offset is 0.0175 - 0.5 = -0.4825, which puts the top of the floor
            // 0.0175 above the ground that was found.
            floor.Enabled = found.m_IsGrounded;
            floor.Transform.Position = (found.m_IsGrounded ? found.LastGroundPosition : found.Transform.Position) + FloorOffset;
        };
        _heroOnFloor = hero;
    }

    /// <summary>For a stage that goes. The floor is laid again below the next one.</summary>
    private void ReleaseHero()
    {
        // The handlers hold on to the floor, so a hero that kept them would go on moving it.
        // Clearing _heroOnFloor is what lets UpdateGroundCollision lay the floor again.
        if (_heroOnFloor != null)
        {
            _heroOnFloor.OnPreCheckGroundStatusHandler = null;
            _heroOnFloor.OnPostCheckGroundStatusHandler = null;
        }
        _heroOnFloor = null;
        if (m_groundCollider != null) m_groundCollider.Enabled = false;
    }

    private void UpdateOutsideCollision()
    {
        m_outsideCollisionRoot.SceneObject.SetActive(m_outsideCollisionEnabled);
        m_outsideGroundCollisionRoot.SceneObject.SetActive(m_outsideGroundCollisionEnabled);
        if (!m_outsideCollisionEnabled || KyBattleController.GetManualPlayer() is not KyStageMakerHeroControl hero) return;
        if (m_outsideCollisionMap.Count == 0) MakeEdges();
        GridPos center = WorldToGridPos(hero.Transform.Position);
        // The helpers leave the rays' way before the first ray and come back after the last.
        // Otherwise the floor under the hero, 4 wide, would pass for ground in the neighbouring
        // cells, and last step's walls would hide the very edges they stand on.
        SetEdgesSolid(false);
        for (int i = 0; i < m_outsideCollisionTargetDirections.Length; i++)
        {
            GridPos cell = center + m_outsideCollisionTargetDirections[i];
            bool isDropOff = !Physics.RayCast(
                GridToWorldPos(cell) + new Vector3(0, RayHeight, 0), -Vector3.UnitY, out _,
                mask: LayerFlag.DefaultAndStageCollider, triggers: TriggerHits.Ignore);
            // A cell with ground below it has its wall and edge floor parked far off instead of
            // switched off. With the hero in cell (3, 0, 3), cells 1 to 5 along x and z are looked
            // at, except the hero's own.
            m_outsideCollisionMap[i].Transform.Position = isDropOff ? GridToWorldPos(cell) : s_away;
            m_outsideGroundCollisionMap[i].Transform.Position = isDropOff ? GridToWorldPos(cell) - s_halfUp : s_away;
            m_outsideCollisionMap[i].GetComponent<MeshRenderer>()!.Enabled = m_outsideCollisionShow;
            m_outsideGroundCollisionMap[i].GetComponent<MeshRenderer>()!.Enabled = m_outsideGroundCollisionShow;
        }
        SetEdgesSolid(true);
    }

    private void MakeEdges()
    {
        // Has to make one pair for each direction, as UpdateOutsideCollision reads both lists by
        // the direction's index.
        for (int i = 0; i < m_outsideCollisionTargetDirections.Length; i++)
        {
            m_outsideCollisionMap.Add(MakeCube($"OutsideCollider{i}", s_wallSize, new Color(1, 0, 0), m_outsideCollisionRoot));
            m_outsideGroundCollisionMap.Add(
                MakeCube($"OutsideGroundCollision{i}", s_edgeFloorSize, new Color(0, 1, 0), m_outsideGroundCollisionRoot));
        }
    }

    /// <summary>The rays must not find what is there only to keep the builder in.</summary>
    private void SetEdgesSolid(bool isSolid)
    {
        int layer = isSolid ? LayerId.Default : LayerMask.NameToLayer("Ignore Raycast");
        if (m_groundCollider != null) m_groundCollider.SceneObject.Layer = layer;
        for (int i = 0; i < m_outsideCollisionMap.Count; i++)
        {
            m_outsideCollisionMap[i].SceneObject.Layer = layer;
            m_outsideGroundCollisionMap[i].SceneObject.Layer = layer;
        }
    }

    /// <summary>
    /// The size is given as the object's scale. The renderer starts hidden, and the updates show it
    /// when the matching Show flag is set.
    /// </summary>
    private static BoxCollider MakeCube(string name, Vector3 size, Color color, Transform parent)
    {
        SceneObject made = StageMakerObjects.MakeNode(name, parent).SceneObject;
        made.Transform.LocalScale = size;
        MeshRenderer renderer = made.AddComponent<MeshRenderer>();
        renderer.Mesh = Mesh.Cube;
        renderer.SharedMaterials = [new Material(Shader.Stage) { Color = color }];
        renderer.Enabled = false;
        return made.AddComponent<BoxCollider>();
    }
}
