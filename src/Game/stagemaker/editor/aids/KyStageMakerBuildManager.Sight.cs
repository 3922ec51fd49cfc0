/*
 * Fades pieces that stand between camera and hero, and hides what a stage's picture leaves out.
 * After each frame a capsule from the hero's head to the camera collects the ids of obstructing
 * pieces, and only the difference to the frame before is told to the pieces. For a picture,
 * OnPreBannerRender must come first, as it keeps the list of hidden pieces that PostBannerRender
 * shows again.
 */
using System.Buffers;

namespace Vandrix;

// What the builder sees, and what its pictures leave out.
public sealed partial class KyStageMakerBuildManager
{
    public float m_obstacleItemInvisibilityCapsuleCollisionRadius = 0.5f;

    /// <summary>Above and behind the hero, as the hero stands.</summary>
    public Vector3 m_obstacleItemInvisibilityCapsuleCollisionOffsetFormHero = new(0, 2.7f, -0.8f);
    public bool m_obstacleItemInvisibilityEnabled = true;

    private HashSet<long> prevObstacleItemUniqueIdList = [], _obstacles = [];
    private List<KyStageMakerStageItemBase>? m_bannerRenderHideItems;

    protected override void AfterFrameStep() => UpdateObstacleItemInvisibility();

    /// <summary>Decoration and the builder do not belong on a stage's picture.</summary>
    public void OnPreBannerRender()
    {
        // The list is kept so that the same pieces are shown again later, without another search
        // below the root.
        m_bannerRenderHideItems =
            [.. m_blockRoot.GetComponentsInChildren<KyStageMakerStageItemBase>().Where(static item => item.isPassing)];
        SetShown(m_bannerRenderHideItems, false);
        if (KyBattleController.GetManualPlayer() is KyStageMakerHeroControl hero) hero.SetVisible(false);
    }

    public void PostBannerRender()
    {
        if (m_bannerRenderHideItems is not null) SetShown(m_bannerRenderHideItems, true);
        m_bannerRenderHideItems = null;
        if (KyBattleController.GetManualPlayer() is KyStageMakerHeroControl hero) hero.SetVisible(true);
    }

    public void OnChangeSelecterAlpha(int alphaPercent)
    {
        // Works on a copy, so whatever still holds the former material keeps its look. The pieces
        // of the selector are told again only once the copy is in place; 40 percent gives an alpha
        // of 0.4.
        m_selectedStageItemMaterial = new Material(m_selectedStageItemMaterial);
        m_selectedStageItemMaterial.Color = m_selectedStageItemMaterial.Color with { A = alphaPercent / 100f };
        if (SelecterStageItem == null) return;
        foreach (KyStageMakerStageItemBase item in SelecterStageItem.GetComponentsInChildren<KyStageMakerStageItemBase>())
            item.OnSelectedAsSelector(item != SelecterStageItem);
    }

    private static void SetShown(List<KyStageMakerStageItemBase> items, bool isShown)
    {
        foreach (KyStageMakerStageItemBase item in items)
            foreach (Renderer renderer in item.GetComponentsInChildren<Renderer>())
                renderer.Enabled = isShown;
    }

    /// <summary>One can see through what stands between the camera and the builder.</summary>
    private void UpdateObstacleItemInvisibility()
    {
        // The two sets trade places at the end of each frame, so this one still holds older ids.
        // If there is no camera or hero, or the feature is off, it stays empty and all pieces
        // faded before become solid again.
        _obstacles.Clear();
        Camera? camera = App.GameSceneMainCamera;
        if (m_obstacleItemInvisibilityEnabled && camera != null && KyBattleController.GetManualPlayer() is KyStageMakerHeroControl hero)
            FindObstacles(hero.Transform, camera.Transform.Position);
        // A piece may have been removed since the last frame, hence the lookup that can fail. The
        // loop below can index directly, because FindObstacles adds only ids that stageItemMap
        // has.
        foreach (long id in prevObstacleItemUniqueIdList)
            if (!_obstacles.Contains(id) && stageItemMap.TryGetValue(id, out KyStageMakerStageItemBase? item))
                item.OnNotObstructInvisibility();
        foreach (long id in _obstacles)
            if (!prevObstacleItemUniqueIdList.Contains(id)) stageItemMap[id].OnObstructInvisibility();
        (_obstacles, prevObstacleItemUniqueIdList) = (prevObstacleItemUniqueIdList, _obstacles);
    }

    private void FindObstacles(Transform hero, Vector3 eye)
    {
        Vector3 head = hero.Position + hero.TransformDirection(m_obstacleItemInvisibilityCapsuleCollisionOffsetFormHero);
        // A camera lower than the head is lifted to its height, so the capsule never slopes down
        // towards the ground.
        eye.Y = MathF.Max(eye.Y, head.Y);
        Vector3 way = eye - head;
        float distance = way.Length();
        // Both ends are drawn in by the radius so that the round caps stop at head and eye. Half
        // the distance is the limit: at 0.6 apart the radius is 0.3 and the ends meet in the
        // middle, where 0.5 would make them cross.
        float radius = MathF.Min(m_obstacleItemInvisibilityCapsuleCollisionRadius, distance / 2);
        Vector3 toEye = way.Normalized() * radius;
        Collider[] found = ArrayPool<Collider>.Shared.Rent(MostFound);
        int count = Physics.OverlapCapsule(head + toEye, eye - toEye, radius, found, KyStageMakerDefine.LAYER_MASK_STAGE_ITEM);
        for (int i = 0; i < count; i++)
        {
            KyStageMakerStageItemBase? item = found[i].GetComponent<KyStageMakerStageItemBase>();
            if (item != null && item.StageItemTypeRecord!.isHideWhenObstructView && stageItemMap.ContainsKey(item.UniqueId))
                _obstacles.Add(item.UniqueId);
        }
        // Cleared on return, or the shared pool would keep the colliders alive.
        ArrayPool<Collider>.Shared.Return(found, clearArray: true);
    }
}
