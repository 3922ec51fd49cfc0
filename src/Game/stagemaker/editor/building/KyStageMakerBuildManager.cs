using System.Reactive.Linq;
using Main.CacheData;

namespace Vandrix;

/// <summary>
/// Holds the stage that is being built: its pieces, which cells they fill, what they cost, and the changes that can be taken back. In a battle
/// it builds a player-made stage out of its saved pieces.
/// </summary>
public sealed partial class KyStageMakerBuildManager : Singleton<KyStageMakerBuildManager>
{
    private const long FirstUniqueId = 10000;

    // See-through: of the piece that shows where it would go, and of those that hide the builder.
    [TemplateField(Required = true)] public Material m_selectedStageItemMaterial = null!, m_obstructStageItemMaterial = null!;
    [TemplateField(Required = true)] public SceneObject m_selecterAnchrTemplate = null!, m_makeMiniMapTemplate = null!;
    [TemplateField(Required = true)] public SceneObject m_makeBannerTemplate = null!;

    // How the next place is found: in metres, degrees and tries.
    public float m_selecterLockDistance = 2.5f, m_selecterPutContinueDist = 10;
    public int m_selecterLockAngle = 90, m_selecterPutContinueAngle = 50, m_selecterPutContinueNestNum = 3;
    public bool m_selecterLockEnabled = true, m_selecterPutContinueEnabled = true;

    /// <summary>None in battles: there all pieces are merged already.</summary>
    public KyStageMakerGroupManager? m_groupManager;

    private readonly Dictionary<long, KyStageMakerStageItemBase> stageItemMap = [];

    /// <summary>How many pieces of each kind stand, by the ids of their rows.</summary>
    private readonly Dictionary<int, int> _counts = [];
    private Transform m_3dRoot = null!, m_staticRoot = null!, m_dynamicRoot = null!, m_groupRoot = null!;

    /// <summary>All pieces that stand on the stage.</summary>
    public Transform m_blockRoot { get; private set; } = null!;

    /// <summary>The stage as battles use it.</summary>
    public SceneObject m_convertForSceneObject { get; private set; } = null!;

    /// <summary>The tables and templates are there.</summary>
    public bool IsReady { get; private set; }

    /// <summary>They will not come.</summary>
    public bool HasFailed { get; private set; }
    public bool IsLoadedStageForGame { get; private set; }
    public int CurrentPutCost { get; private set; }
    public bool IsDisplayedPutNumWarning { get; set; }

    /// <summary>The scenery around the stage is hidden.</summary>
    public bool IsHideBgObject { get; set; }
    public long StageUniqueId { get; set; } = DateTime.UtcNow.Ticks;
    public long UniqueIdCounter { get; set; } = FirstUniqueId;

    /// <summary>Shows where the next piece would go.</summary>
    public KyStageMakerStageItemBase? SelecterStageItem { get; set; }

    public KyBlockMap BlockMap { get; } = new();
    public UndoRedoManager UndoRedoManager { get; } = new();
    public Transform BlockRoot => m_blockRoot;
    public Transform StaticRoot => m_staticRoot;
    public Transform GroupRoot => m_groupRoot;
    public KyStageMakerGroupManager? GroupManager => m_groupManager == null ? null : m_groupManager;
    public SceneObject ConvertForSceneObject => m_convertForSceneObject;
    public Material SelectedStageItemMaterial => m_selectedStageItemMaterial;
    public Material ObstructStageItemMaterial => m_obstructStageItemMaterial;
    public SceneObject SelecterAnchrTemplate => m_selecterAnchrTemplate;
    public SceneObject MakeMiniMapTemplate => m_makeMiniMapTemplate;
    public SceneObject MakeBannerTemplate => m_makeBannerTemplate;
    public float SelecterLockDistance => m_selecterLockDistance;
    public int SelecterLockAngle => m_selecterLockAngle;
    public bool SelecterLockEnabled => m_selecterLockEnabled;
    public float SelecterPutContinueDist => m_selecterPutContinueDist;
    public int SelecterPutContinueAngle => m_selecterPutContinueAngle;
    public int SelecterPutContinueNestNum => m_selecterPutContinueNestNum;
    public bool SelecterPutContinueEnabled => m_selecterPutContinueEnabled;

    public static GridPos WorldToGridPos(Vector3 worldPos) =>
        new((int)MathF.Round(worldPos.X), (int)MathF.Round(worldPos.Y), (int)MathF.Round(worldPos.Z));

    public static Vector3 GridToWorldPos(GridPos gridPos) => new(gridPos.x, gridPos.y, gridPos.z);

    public KyStageMakerStageItemBase? GetStageItem(long uniqueId) => stageItemMap.GetValueOrDefault(uniqueId);

    public KyStageMakerStageItemBase? getStageItemFromBlockMap(GridPos gpos) =>
        BlockMap.GetBlock(gpos) is { } block ? GetStageItem(block.stageItemUniqueId) : null;

    public int GetStageItemPutCountById(int stageItemId) => _counts.GetValueOrDefault(stageItemId);

    public List<KyStageMakerStageItemBase> GetStageItemsByDisplayCategory(int category) =>
        [.. stageItemMap.Values.Where(item => item.StageItemRecord!.display_category == category)];

    public KyStageMakerStageItemBase[] getStageItemList() => [.. stageItemMap.Values];

    /// <summary>The pieces that players are offered.</summary>
    public List<KyStageMakerSelectableStageItem> getSelectableStageItemList() =>
    [
        .. KyMasterDataStageMakerItem.Instance.GetRecordList()
            .Where(static row => row.isDisplay)
            .Select(static row => new KyStageMakerSelectableStageItem(row)),
    ];

    /// <summary>In battles there are no groups.</summary>
    private void TellGroups(Action<KyStageMakerGroupManager> command)
    {
        if (m_groupManager != null) command(m_groupManager);
    }

    /// <summary>Things and slopes stand apart from the rest.</summary>
    public Transform GetRoot(int stageItemMastId) =>
        KyMasterDataStageMakerItem.Instance.GetStageItemTypeRecord(stageItemMastId) is { isObject: true } or { isSlope: true }
            ? m_dynamicRoot
            : m_staticRoot;

    protected override void CreationStep()
    {
        base.CreationStep();
        Scenes.Loaded += sceneLoaded;
    }

    protected override void StartStep()
    {
        m_3dRoot = SceneObject.Find("3dRoot")!.Transform;
        m_blockRoot = StageMakerObjects.MakeNode("blockRoot", m_3dRoot);
        m_staticRoot = StageMakerObjects.MakeNode("staticRoot", m_blockRoot);
        m_dynamicRoot = StageMakerObjects.MakeNode("dynamicRoot", m_blockRoot);
        m_groupRoot = StageMakerObjects.MakeNode("groupRoot", m_blockRoot);
        MakeAidRoots();
        Streams.WhenAll(
                ObservableMasterData.Load<KyMasterDataStageMakerItem>(),
                ObservableMasterData.Load<KyMasterDataStageMakerItemType>(),
                ObservableMasterData.Load<KyMasterDataStageMakerStage>())
            .SelectMany(static _ => KyStageMakerStageItemFactory.Instance.LoadStageItemTemplate())
            .Subscribe(_ => IsReady = true, Fail)
            .BindTo(this);
    }

    protected override void DestructionStep()
    {
        Scenes.Loaded -= sceneLoaded;
        base.DestructionStep();
    }

    private void Fail(Exception error)
    {
        Log.Exception(error);
        HasFailed = true;
    }
}
