using System.Reactive.Linq;

namespace Vandrix;

// Saved stages, and the stage as it is saved.
public sealed partial class KyStageMakerBuildManager
{
    /// <summary>Above what a stage can hold: pieces cost at least 1.</summary>
    private const int MostPieces = 65536;

    /// <summary>
    /// Pieces that this version can't place: their row is gone, or they have grown into their neighbours. They are saved again as they were.
    /// </summary>
    private readonly List<(KyStageMakerStageSaveData_StageItem Saved, bool IsShown)> _keptAside = [];

    /// <param name="saveData">none: what stands on the ground at first</param>
    /// <param name="isUndoRedoReset">earlier changes can't be taken back any more</param>
    public void LoadStageForMaker(
        KyMasterDataStageMakerStageRecord stageRecord,
        KyStageMakerStageSaveData? saveData,
        bool isUndoRedoReset,
        Action onComplete,
        Action<Exception> onError) =>
        PrepareStage(stageRecord, saveData)
            .Do(data => LoadStageForMaker(data, isUndoRedoReset || saveData is null))
            .Subscribe(_ => { }, onError, onComplete)
            .BindTo(this);

    /// <summary>Every piece becomes one that can be changed.</summary>
    public void LoadStageForMaker(KyStageMakerStageSaveData saveData, bool isUndoRedoReset)
    {
        Begin(saveData, isUndoRedoReset);
        foreach (KyStageMakerStageSaveData_StageItem saved in saveData.stageItem)
        {
            GiveId(saved);
            KyBlockMapItem? block = BlockMap.PutBlocksForLoad(saved.stageItemMastId, saved.stageItemUniqueId, saved.gpos, saved.dir);
            TellGroups(groups => groups.PutBlock(block));
            KyStageMakerStageItemBase? item = CreateStageItem(saved);
            if (item != null) item.OnPutStage(block);
            if (block is null) _keptAside.Add((saved, item != null));
        }
        BlockMap.UpdateConnectionState(false);
        IsHideBgObject = saveData.isHideBgObject;
        KyStage? stage = KyBattleController.LoadedStage;
        if (stage != null) stage.ChangeStageVisible(!IsHideBgObject);
    }

    public KyStageMakerStageSaveData CreateStageSaveData() => new()
    {
        stageUniqueId = StageUniqueId,
        uniqueIdCounter = UniqueIdCounter,
        isHideBgObject = IsHideBgObject,
        stageItem =
        [
            .. BlockMap.GetBlockMap().Values.Select(static block => new KyStageMakerStageSaveData_StageItem
            {
                stageItemUniqueId = block.stageItemUniqueId,
                stageItemMastId = block.stageItemMastId,
                gpos = block.gpos,
                dir = block.dir,
            }),
            .. _keptAside.Where(IsStillThere).Select(static kept => kept.Saved),
        ],
    };

    private void ResetStage(bool isUndoRedoReset)
    {
        ReleaseHero();
        if (m_convertForSceneObject != null) KyStageMakerCombineMesh.removeConvertForSceneObject(m_convertForSceneObject);
        m_convertForSceneObject = null!;
        DestroyStageItems(getStageItemList(), false);
        stageItemMap.Clear();
        _keptAside.Clear();
        BlockMap.Clear();
        TellGroups(static groups => groups.Clear());
        prevObstacleItemUniqueIdList.Clear();
        if (isUndoRedoReset) UndoRedoManager.Clear();
        KyBattleGuiStageLandNameManager.SetIsVisible(false);
    }

    /// <summary>Loads the bodies of the pieces, and the first layout where there is no stage yet.</summary>
    private static IObservable<KyStageMakerStageSaveData> PrepareStage(
        KyMasterDataStageMakerStageRecord ground, KyStageMakerStageSaveData? saveData) =>
        KyStageMakerStageItemMeshFactory.Instance.LoadMeshTemplate(ground.timeframe)
            .SelectMany(_ => saveData is null ? LoadLayout(ground) : Observable.Return(saveData));

    private static IObservable<KyStageMakerStageSaveData> LoadLayout(KyMasterDataStageMakerStageRecord ground) =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<TextAsset>(ground.map_data_file, true).Select(asset =>
            asset != null && KyStageMakerUtility.ByteArrayToStageSaveData(asset.Bytes) is { } layout
                ? layout
                : throw new KyStageMakerExceptionInvalidData($"The ground {ground.id} has no layout."));

    private void Begin(KyStageMakerStageSaveData saveData, bool isUndoRedoReset)
    {
        if (saveData.stageItem.Length > MostPieces) throw new KyStageMakerExceptionInvalidData("The stage has too many pieces.");
        ResetStage(isUndoRedoReset);
        StageUniqueId = saveData.stageUniqueId;
        UniqueIdCounter = saveData.uniqueIdCounter;
    }

    private void GiveId(KyStageMakerStageSaveData_StageItem saved)
    {
        if (saved.stageItemUniqueId == 0) saved.stageItemUniqueId = ++UniqueIdCounter;
    }

    private KyStageMakerStageItemBase? CreateStageItem(KyStageMakerStageSaveData_StageItem saved) =>
        _CreateStageItem(saved.stageItemUniqueId, saved.stageItemMastId, GridToWorldPos(saved.gpos), saved.dir);

    /// <summary>The player may have taken it away since, or put it again where it fits.</summary>
    private bool IsStillThere((KyStageMakerStageSaveData_StageItem Saved, bool IsShown) kept)
    {
        long id = kept.Saved.stageItemUniqueId;
        return BlockMap.GetBlock(id) is null && (!kept.IsShown || stageItemMap.ContainsKey(id));
    }
}
