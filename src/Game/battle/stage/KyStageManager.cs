using System.Collections;

namespace Vandrix;

/// <summary>Loads the stage of a battle and answers for it. Anybody may ask at any time: without a stage the answers are empty.</summary>
public partial class KyStageManager : Component
{
    [NotInTemplate] public KyStage? m_loadedStage;

    protected bool m_isLoading;
    protected SceneObject? m_goLoadedStage;
    protected KyMasterDataArenaStageInfoRecord? m_stageInfoRecordLink;

    /// <summary>The battle is fought on a stage that a player has built.</summary>
    public static bool IsStageMakerStage => KyGameStatus.IsValid && KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;

    /// <summary>None, and never a destroyed one.</summary>
    public KyStage? LoadedStage => m_loadedStage == null ? null : m_loadedStage;

    public virtual bool IsReady() =>
        m_loadedStage != null
        && (!IsStageMakerStage || (KyStageMakerBuildManager.IsValid && KyStageMakerBuildManager.Instance.IsLoadedStageForGame));

    public bool IsLoading() => m_isLoading;
    public KyMasterDataArenaStageInfoRecord? GetStageInfoRecord() => m_loadedStage == null ? null : m_stageInfoRecordLink;

    public virtual void LoadStage(int aStageId)
    {
        m_stageInfoRecordLink = KyMasterDataArenaStageInfo.GetById(aStageId);
        if (m_stageInfoRecordLink is { } record) LoadStage(record.file);
        else Fail($"Can't find arena stage info record : {aStageId}");
    }

    /// <summary>Dropped while another load runs.</summary>
    public void LoadStage(string aStageName)
    {
        if (!m_isLoading) StartRoutine(StateLoadStage(aStageName));
    }

    /// <summary>Another set of lands takes the place of the present one.</summary>
    public void ChangeLandList(int aIndex)
    {
        if (m_loadedStage == null) return;
        KyStageMultiLandListHolder? holder = m_loadedStage.GetComponent<KyStageMultiLandListHolder>();
        if (holder != null) m_loadedStage.SetupLandPoints(holder.LandListRoots[aIndex], aIsInitFx: true);
    }

    /// <summary>The origin, for a stage that names none.</summary>
    public Transform? GetStageCenter()
    {
        if (m_loadedStage == null) return null;
        if (m_loadedStage.m_StageCenter == null) m_loadedStage.m_StageCenter = new SceneObject("StageCenter").Transform;
        return m_loadedStage.m_StageCenter;
    }

    protected override void DestructionStep() => m_stageInfoRecordLink = null;

    protected virtual IEnumerator StateLoadStage(string aStageName)
    {
        if (KyBattleController.IsGameExit) yield break;
        m_isLoading = true;
        DestroyNow(m_goLoadedStage);
        bool isLoaded = false;
        YbAssetBundleLoaderEx.LoadSceneAsObservable(aStageName, LoadSceneMode.Additive)
            .Subscribe(static _ => { }, _ => isLoaded = true, () => isLoaded = true)
            .BindTo(this);
        while (!isLoaded) yield return null;

        m_goLoadedStage = SceneObject.Find("/Stage");
        if (m_goLoadedStage != null)
        {
            m_goLoadedStage.Transform.SetParent(Transform);
            m_loadedStage = m_goLoadedStage.GetComponent<KyStage>();
        }
        m_isLoading = false;
        if (m_loadedStage == null) Fail($"The scene \"{aStageName}\" has brought no stage.");
    }

    /// <summary>The battle would wait for its stage for ever.</summary>
    protected static void Fail(string reason)
    {
        Log.Error(reason);
        KyBattleManagerBase? battle = KyBattleController.BattleManager;
        if (battle != null) battle.ShowLoadError();
    }
}
