/*
 * Splits the grid into 16 x 16 x 16 groups and shows each far group as a merged mesh with its
 * pieces switched off. PutBlock and RemoveBlock keep the groups' lists up to date and mark them
 * dirty. FrameStep compares each group with the builder's position and lets OnEnterHero wake the
 * pieces or OnExitHero put them to sleep. A dirty mesh is rebuilt in OnExitHero, so changes to a
 * sleeping group show after ForceCombineMesh or after the builder has come and gone.
 */
namespace Vandrix;

/// <summary>Keeps large stages cheap while they are built: only the pieces near the builder are objects of their own.</summary>
public sealed partial class KyStageMakerGroupManager : Component
{
    private const int GROUP_X_NUM = 16, GROUP_Y_NUM = 16, GROUP_Z_NUM = 16;
    private const int Width = KyBlockMap.BLOCK_MAP_X_SIZE / GROUP_X_NUM;
    private const int Height = KyBlockMap.BLOCK_MAP_Y_SIZE / GROUP_Y_NUM, Depth = KyBlockMap.BLOCK_MAP_Z_SIZE / GROUP_Z_NUM;

    /// <summary>
    /// Measured from the builder to the middle of a group, not to its nearest side.
    /// </summary>
    public float enabledDistance = 30;

    private readonly List<KyStageMakerGroup> groupList = MakeGroups();
    /// <summary>
    /// Lets far groups that already sleep renew a dirty mesh in the next FrameStep, which then
    /// clears it.
    /// </summary>
    private bool m_forceCombineMeshFlag = true;

    /// <summary>Kinds that are not grouped stay as they are.</summary>
    public void PutBlock(KyBlockMapItem? block)
    {
        if (block is not { typeRecord.isRegistOnBlockGroup: true } || GetGroup(block.gpos) is not { } group) return;
        group.stageItemList.Add(block);
        group.dirtyFlag = true;
    }

    public void RemoveBlock(KyBlockMapItem? block)
    {
        if (block is not { typeRecord.isRegistOnBlockGroup: true } || GetGroup(block.gpos) is not { } group) return;
        // The group is looked up by position, so the block must still have the gpos with which it
        // was put.
        group.stageItemList.Remove(block);
        group.dirtyFlag = true;
    }

    public void SetGroupDirty(KyBlockMapItem block)
    {
        if (GetGroup(block.gpos) is { } group) group.dirtyFlag = true;
    }

    /// <summary>The lowest cells of the grid belong to none.</summary>
    public KyStageMakerGroup? GetGroup(GridPos gpos)
    {
        // In a grid 64 wide with groups of 4, cells -31 to -28 give index 0 and cell 32 gives 15.
        // Cell -32 gives -0.25 before rounding; Floor makes it -1 and thus outside, where a plain
        // cast would make it 0.
        int x = IndexOf(gpos.x, KyBlockMap.BLOCK_MAP_X_SIZE, Width), y = IndexOf(gpos.y, KyBlockMap.BLOCK_MAP_Y_SIZE, Height);
        int z = IndexOf(gpos.z, KyBlockMap.BLOCK_MAP_Z_SIZE, Depth);
        bool isInside = x is >= 0 and < GROUP_X_NUM && y is >= 0 and < GROUP_Y_NUM && z is >= 0 and < GROUP_Z_NUM;
        // The order must match the loops in MakeGroups: x runs fastest, then z, then y. Group x 3,
        // y 1, z 2 is at (1 * 16 + 2) * 16 + 3 = 291.
        return isInside ? groupList[(y * GROUP_Z_NUM + z) * GROUP_X_NUM + x] : null;
    }

    public void Clear()
    {
        // The groups themselves stay, as their positions in the list are what GetGroup counts on;
        // just their contents are reset.
        foreach (KyStageMakerGroup group in groupList)
        {
            Destroy(group.combineMesh);
            group.combineMesh = null;
            group.stageItemList.Clear();
            group.staticFlag = false;
            group.dirtyFlag = true;
        }
    }

    /// <summary>Meshes that are out of date are made anew with the next frame.</summary>
    public void ForceCombineMesh() => m_forceCombineMeshFlag = true;

    /// <summary>The builder has come near: the pieces wake.</summary>
    public void OnEnterHero(KyStageMakerGroup group)
    {
        // Hidden and not destroyed: if nothing changes while the builder is near, OnExitHero can
        // show the same mesh again.
        if (group.combineMesh != null) group.combineMesh.SetActive(false);
        SetPiecesActive(group, true);
        group.staticFlag = false;
    }

    public void OnExitHero(KyStageMakerGroup group)
    {
        // A clean group reuses its mesh. For a dirty one the old mesh is destroyed before its
        // reference is overwritten; the new one is null if the group has nothing to show.
        if (group.dirtyFlag)
        {
            group.dirtyFlag = false;
            Destroy(group.combineMesh);
            group.combineMesh = combineMesh(group, KyStageMakerBuildManager.Instance.GroupRoot);
        }
        if (group.combineMesh != null) group.combineMesh.SetActive(true);
        SetPiecesActive(group, false);
        group.staticFlag = true;
    }

    protected override void EnablingStep()
    {
        // DisablingStep has destroyed the meshes, so they have to be built again.
        foreach (KyStageMakerGroup group in groupList) group.dirtyFlag = true;
        m_forceCombineMeshFlag = true;
    }

    protected override void FrameStep()
    {
        if (KyBattleController.GetManualPlayer() is KyStageMakerHeroControl hero)
            foreach (KyStageMakerGroup group in groupList) Follow(group, hero.Transform.Position);
        // Cleared after the loop, so that all groups of this frame have seen it.
        m_forceCombineMeshFlag = false;
    }

    protected override void DisablingStep()
    {
        foreach (KyStageMakerGroup group in groupList)
        {
            Destroy(group.combineMesh);
            group.combineMesh = null;
            // Just sleeping groups have pieces to wake, so the flag is read before it is reset.
            if (group.staticFlag) SetPiecesActive(group, true);
            group.staticFlag = false;
            group.dirtyFlag = true;
        }
        m_forceCombineMeshFlag = false;
    }

    private static List<KyStageMakerGroup> MakeGroups()
    {
        var groups = new List<KyStageMakerGroup>(GROUP_X_NUM * GROUP_Y_NUM * GROUP_Z_NUM);
        Vector3 size = new(Width, Height, Depth);
        // The grid is centred on the origin. With 64 cells and groups of 4 the corner is at -32
        // and the first middles lie at -30 and -26.
        Vector3 corner = new Vector3(KyBlockMap.BLOCK_MAP_X_SIZE, KyBlockMap.BLOCK_MAP_Y_SIZE, KyBlockMap.BLOCK_MAP_Z_SIZE) / -2;
        for (int y = 0; y < GROUP_Y_NUM; y++)
            for (int z = 0; z < GROUP_Z_NUM; z++)
                for (int x = 0; x < GROUP_X_NUM; x++)
                    groups.Add(new KyStageMakerGroup(corner + size * new Vector3(x + 0.5f, y + 0.5f, z + 0.5f), size));
        return groups;
    }

    /// <summary>A part of the grid begins after its low side and ends with its high one.</summary>
    private static int IndexOf(int cell, int gridSize, int groupSize) => (int)MathF.Floor((cell + gridSize / 2 - 1) / (float)groupSize);

    private static void SetPiecesActive(KyStageMakerGroup group, bool isActive)
    {
        foreach (KyBlockMapItem block in group.stageItemList)
        {
            KyStageMakerStageItemBase? item = KyStageMakerBuildManager.Instance.GetStageItem(block.stageItemUniqueId);
            // A block on the list may have no object at the moment and is then passed over.
            if (item != null) item.SceneObject.SetActive(isActive);
        }
    }

    /// <summary>What lies below the builder counts as near by its distance on the map.</summary>
    private void Follow(KyStageMakerGroup group, Vector3 hero)
    {
        Vector3 way = group.center - hero;
        float near = enabledDistance * enabledDistance;
        // Squares are compared to save the root. With a distance of 30, a group 40 below and 10 to
        // the side is near, since just the 10 counts; the same group 40 above is far.
        bool isNear = way.LengthSquared() < near || (way.Y < 0 && (way with { Y = 0 }).LengthSquared() < near);
        if (isNear && group.staticFlag) OnEnterHero(group);
        // An awake group that is far goes to sleep at once. One that already sleeps comes here
        // again only to renew a dirty mesh, and a near group is left as it is.
        if (!isNear && (!group.staticFlag || (m_forceCombineMeshFlag && group.dirtyFlag))) OnExitHero(group);
    }
}
