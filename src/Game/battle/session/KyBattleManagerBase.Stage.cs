/*
 * Sets up the ground of a battle, either an arena or a stage built by a player, and picks its
 * music. StateSetupStage waits for the systems and takes one of the two ways; both choose the
 * tune, load the common effects and the scene, and end in PresentStage, which starts the music and
 * sets fog, light and chat. The built stage also needs its runtime object, its blocks and a
 * navigation mesh, and leaves early with a load error or a change of scene when a part is missing.
 * WaitFor lets these routines wait on a stream, and reports a failure to the log alone.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The stage is loaded and the music chosen.</summary>
public abstract partial class KyBattleManagerBase
{
    private const string RuntimeObjectAsset = "StageMaker/StageMakerRuntimeObject";

    /// <summary>The tune that may always be played in a broadcast.</summary>
    private const int DistributorBgmId = 90;

    /// <summary>
    /// Null in a trial battle or when no record was found; PresentStage then starts no tune.
    /// </summary>
    protected KyMasterDataSoundBgmRecord? m_bgmRecordLink;

    /// <summary>Builds a player-made stage; none on the arenas.</summary>
    protected KyStageMakerRuntimeObjectInBattle? m_runtimeObj;

    public KyMasterDataSoundBgmRecord? BgmRecord => m_bgmRecordLink;

    /// <summary>When it fails, <see cref="IsGameExit"/> holds afterwards.</summary>
    /// <param name="aHeroList">whose tunes may stand in for the rule's</param>
    public virtual IEnumerator StateSetupStage(structure.GameRule aRule, List<(int HeroId, int CostumeNo)>? aHeroList)
    {
        yield return WaitForSystems();
        yield return UsesCustomStage ? stateSetupStageMakerStage(aRule, aHeroList) : StateSetupArena(aRule, aHeroList);
    }

    protected static int _getHeroBgmId(int aHeroId, int aVariationId)
    {
        // The costume's own tune comes first, unless it is 0: a costume with 0 and a hero with 12
        // give 12. An unknown hero gives 0.
        if (KyMasterDataHeroVariation.Instance.GetByHeroIdAndVariationId(aHeroId, aVariationId) is { bgm_id: not 0 } costume)
            return costume.bgm_id;
        return KyMasterDataHero.GetById(aHeroId)?.bgm_id ?? 0;
    }

    protected static KyMasterDataSoundBgmRecord? _getBgmRecord(int aBgmId, List<(int HeroId, int CostumeNo)>? aHeroList)
    {
        if (KyBattleManagerSwitcher.IsTrialBattle) return null;
        // The wanted tune is taken when it exists and is either cleared for broadcasts or no
        // broadcast mode is on. A missing record falls through to the heroes' tunes even outside
        // that mode.
        if (KyMasterDataSoundBgm.GetById(aBgmId) is { } wanted && (wanted.use_distributor || !KyConfigParam.DistributorMode))
            return wanted;

        List<KyMasterDataSoundBgmRecord> allowed = [];
        // A tune shared by two heroes is entered twice and so is twice as likely to be drawn.
        // Without a hero list the fixed tune is what remains.
        foreach ((int heroId, int costumeNo) in aHeroList ?? [])
            if (KyMasterDataSoundBgm.GetById(_getHeroBgmId(heroId, costumeNo)) is { use_distributor: true } tune) allowed.Add(tune);
        return allowed.Count > 0 ? allowed[Randoms.Range(0, allowed.Count)] : KyMasterDataSoundBgm.GetById(DistributorBgmId);
    }

    /// <summary>Waits for the stream's first value, or for its end.</summary>
    protected IEnumerator WaitFor<T>(IObservable<T> stream, Action<T>? receiver = null)
    {
        bool isDone = false;
        stream.Subscribe(value =>
        {
            // Later values are dropped, so a stream that goes on can't call the receiver again.
            if (!isDone) receiver?.Invoke(value);
            isDone = true;
        }, error =>
        {
            // An error ends the wait like a success. A caller that can't do without the result has
            // to check it afterwards, as loadRuntimeObject does with m_runtimeObj.
            Log.Warning($"A battle goes without something that it could not load: {error.Message}");
            isDone = true;
        }, () => isDone = true).BindTo(this);
        while (!isDone) yield return null;
    }

    private IEnumerator StateSetupArena(structure.GameRule rule, List<(int, int)>? heroes)
    {
        m_bgmRecordLink = _getBgmRecord(rule.bgmId, heroes);
        yield return WaitFor(KyBattleController.LoadCommonEffect());
        // Starts the loading and returns; the loop below holds everything else back until the
        // stage is ready.
        KyBattleController.LoadStage(rule.stageId);
        while (!KyBattleController.IsReadyStage()) yield return null;
        KyBattleController.DisableLiveArea();
        PresentStage();
    }

    private IEnumerator stateSetupStageMakerStage(structure.GameRule rule, List<(int, int)>? heroes)
    {
        yield return loadRuntimeObject();
        // loadRuntimeObject has begun to leave the battle by then, so no load error is shown on
        // top.
        if (m_runtimeObj == null) yield break;
        KyStageMakerBuildManager builder = m_runtimeObj.BuildManagerLink;
        while (!builder.IsReady && !builder.HasFailed) yield return null;
        // The wait ends on success and on failure alike, so it has to be told here which it was.
        if (builder.HasFailed)
        {
            ShowLoadError();
            yield break;
        }
        m_bgmRecordLink = _getBgmRecord(rule.bgmId, heroes);
        yield return WaitFor(KyBattleController.LoadCommonEffect());

        KyGameStatus.StageMakerStageData custom = KyGameStatus.Instance.stageMakerStageData;
        // Without stage info the id 0 is looked up; if that gives no record, the stage counts as
        // not built.
        KyMasterDataStageMakerStageRecord? ground =
            KyMasterDataStageMakerStage.Instance.GetRecordById(custom.ClientStageInfo?.stageInfo?.baseStageId ?? 0);
        // Three states: null while the builder works, true when it is done, false when it failed.
        // It starts as false, so that missing ground or save data skips the loading and ends in
        // the load error below.
        bool? isBuilt = false;
        if (ground is not null && custom.StageSaveData is { } saved)
        {
            KyBattleController.LoadStage(ground.bg_scene_name);
            while (KyBattleController.IsLoadingStage()) yield return null;
            // Has to be set before the call: a builder that answers at once would otherwise have
            // its answer overwritten, and the wait below would not end.
            isBuilt = null;
            builder.LoadStageForGame(ground, saved, () => isBuilt = true, error =>
            {
                Log.Warning($"The built stage can't be played on: {error.Message}");
                isBuilt = false;
            });
            while (isBuilt is null) yield return null;
        }
        if (isBuilt == false)
        {
            // A half-built stage would have other lands here than on the other clients.
            ShowLoadError();
            yield break;
        }
        KyBattleController.DisableLiveArea();
        // Comes after the building is complete, since the mesh is made from the blocks, lands and
        // items that stand there now.
        BakeNavigation(builder, m_runtimeObj.NavMeshBakerLink);
        KyBattleController.LoadedStage!.FindLandsInReach();
        PresentStage();
    }

    private IEnumerator loadRuntimeObject()
    {
        var load = YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(RuntimeObjectAsset, useMemoryCache: true);
        yield return WaitFor(load, template =>
        {
            // Works on a copy and leaves the loaded template as it is. A template without the
            // component ends like one that failed to load, with m_runtimeObj null.
            if (template != null) m_runtimeObj = Copy(template).GetComponent<KyStageMakerRuntimeObjectInBattle>();
        });
        if (m_runtimeObj != null)
        {
            m_runtimeObj.Initialize();
            yield break;
        }
        // Set before the change of scene is asked for, so that whoever waits on this routine
        // already finds the exit marked when it returns.
        m_isExitBattle = true;
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }

    /// <summary>The baker sees what stands below it. Lands and items go back afterwards; the blocks stay.</summary>
    private static void BakeNavigation(KyStageMakerBuildManager builder, KyStageMakerNavMeshBaker baker)
    {
        Transform blocks = builder.m_blockRoot, items = builder.m_convertForSceneObject.Transform;
        // The parent of the first land stands for all of them: lands under another parent would
        // not be moved and so would be missing below the baker. With no lands, this step is left
        // out.
        Transform? lands = KyBattleController.GetAllLandPoint() is [var first, ..] ? first.Transform.Parent : null;
        // Remembered before anything moves, because afterwards the parent of both would be the
        // baker.
        Transform? itemsParent = items.Parent, landsParent = lands == null ? null : lands.Parent;

        // The baker must move first: once the blocks hang below it, their parent would be the
        // baker itself.
        baker.Transform.SetParent(blocks.Parent);
        blocks.SetParent(baker.Transform);
        if (lands != null) lands.SetParent(baker.Transform);
        items.SetParent(baker.Transform);
        // The mesh comes before its links, and both before the items and lands go back, while
        // everything is still below the baker.
        baker.BuildNavMesh();
        baker.GenerateNavMeshLink();
        items.SetParent(itemsParent);
        if (lands != null) lands.SetParent(landsParent);
    }

    private void PresentStage()
    {
        // Without a tune the music is skipped, but fog, light and chat are still set.
        if (m_bgmRecordLink is { } tune)
        {
            // An AR replay hands the file name to its own GUI instead of playing the tune here.
            if (KyBattleManagerSwitcher.IsARReplayBattle) KyBattleGuiBattleWatchAr.Instance.BGMName = tune.bgm_file;
            else KyAudioManager.PlayBgm(tune.bgm_file);
        }
        KyBattleController.AdatpFogDensity();
        KyBattleController.AdaptDirectionalLightRotationDefault();
        KyBattleGuiChatManager.SetIsShowTriggerAll(true);
    }
}
