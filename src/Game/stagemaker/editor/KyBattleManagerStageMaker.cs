/*
 * Starts the editor and brings it to the point where the player can build. _onStart gets the
 * draft, then sounds and effects, and Begin hands the draft to a chain of routines: ground,
 * pieces, builder, camera, opening. Each step needs the one before it. When a step fails, its
 * routine either idles for good or sets m_isExitBattle, so the later steps don't run on half a
 * stage.
 */
using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using Main.Common;

namespace Vandrix;

/// <summary>Runs the editor, a battle with one hero and no match: it brings the ground, the stage and the builder.</summary>
public sealed partial class KyBattleManagerStageMaker : KyBattleManagerBase
{
    private const string SoundBank = "stagemaker";
    private const int BuilderId = 1;

    /// <summary>The scene of the ground that is there now.</summary>
    private string m_prevLoadedBgSceneName = "";

    /// <summary>What was built is kept before the player leaves.</summary>
    public override void ShowLoadError()
    {
        // Several loads can fail, but only the first shows the dialog and saves.
        // stateStartStageMaker also reads this flag to stop.
        if (m_isExitBattle) return;
        m_isExitBattle = true;
        KyStageMakerUtility.ShowErrorDialogAndReloadMainScene("");
    }

    protected override void _onStart()
    {
        if (MainContentViewManager.IsValid) MainContentViewManager.Instance.Initialize();
        KyBattleGuiAdvice.StopLoadingTips();
        KySceneManager.Instance.SetStateBlackOut();
        // The stage is carried past the loading of sounds and effects, so Begin runs when all are
        // there. A KyStageMakerException shows its own message; any other error shows the usual
        // text.
        KyStageMakerMain.Instance.Initialize()
            .SelectMany(static stage => LoadSoundsAndEffects().Select(_ => stage))
            .Subscribe(Begin, static error => KyStageMakerUtility.ShowErrorDialogAndReloadMainScene(
                error is KyStageMakerException ? error.Message : ""))
            .BindTo(this);
    }

    private static IObservable<Unit> LoadSoundsAndEffects() => Streams.WhenAll(
        Streams.FromRoutine(LoadSounds),
        KyStageMakerEffectManager.Instance.PreLoadEffectAsync()).AsUnit();

    private static IEnumerator LoadSounds()
    {
        // LoadSE reports through a callback, so the routine looks at this flag once a frame.
        bool isLoaded = false;
        KyAudioManager.LoadSE(SoundBank, () => isLoaded = true);
        while (!isLoaded) yield return null;
    }

    private void Begin(common.StageMakerClientStageInfo? stage)
    {
        // No stage and no error means there is nothing to edit: the player goes home without a
        // dialog.
        if (stage is null) KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
        else StartRoutine(stateStartStageMaker(stage));
    }

    private IEnumerator stateStartStageMaker(common.StageMakerClientStageInfo selectStageInfo)
    {
        ShowLoadingMark(true);
        SetSyncGame(new structure.SyncGame());
        yield return StateSetupStage(selectStageInfo);
        if (KyStageMakerUiCommon.IsValid) KyStageMakerUiCommon.Instance.UpdateItemCount();
        yield return StateCreateBuilder();
        // StateCreateBuilder returns even when it got no hero, and m_player is needed from here
        // on.
        if (m_isExitBattle) yield break;
        LetDetailFollowPlayerCamera(m_player!);
        TakeOwnHero(m_player!);
        KyBattleController.SetStageCamera((int)EGroupId.Blue);
        SetUpPeacefulStage();
        yield return null;

        KyBattleGuiStageLandNameManager.ReActivateStageLands();
        OpenPeacefulStage();
    }

    private IEnumerator StateSetupStage(common.StageMakerClientStageInfo clientStageInfo)
    {
        yield return WaitForSystems();
        yield return WaitFor(KyBattleController.LoadCommonEffect());
        KyMasterDataStageMakerStageRecord ground =
            KyMasterDataStageMakerStage.Instance.GetRecordById(clientStageInfo.stageInfo!.baseStageId)!;
        yield return StateLoadGround(ground);
        KyStageMakerStageSaveData? saved = KyStageMakerUtility.ByteArrayToStageSaveData(clientStageInfo.stageData);
        // Tells a new draft from a damaged one, as saved is null for both. No bytes means new, and
        // an empty stage is built. Bytes that can't be read, or that hold no piece, count as
        // damaged: the draft is deleted below.
        bool isNew = clientStageInfo.stageData is not { Length: > 0 };
        if (isNew || saved is { stageItem.Length: > 0 })
        {
            yield return StateBuild(ground, saved, isUndoRedoReset: true);
            SettleGround();
            yield break;
        }
        // Continued data lies in a slot of its own, so the draft's own number would delete the
        // wrong one.
        int slot = clientStageInfo.isContinueData ? KyStageMakerDefine.CONTINUE_DATA_EDIT_NO : clientStageInfo.editNo;
        KySave.DeleteStageMakerEditStageData(slot);
        // The routine idles after this, so no builder appears on the missing stage; the dialog's
        // button loads the scene anew.
        KyStageMakerUtility.ShowInfomationDialog(
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ERROR_STAGE_DATA_CORRUPTED),
            static () => KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.StageMaker, isShowTips: false));
        while (true) yield return null;
    }

    private IEnumerator StateLoadGround(KyMasterDataStageMakerStageRecord ground)
    {
        // Kept so that a later change of ground knows which scene to unload.
        m_prevLoadedBgSceneName = ground.bg_scene_name;
        KyBattleController.LoadStage(ground.bg_scene_name);
        while (!KyBattleController.IsReadyStage()) yield return null;
    }

    /// <summary>A stage that could not be built whole must never be saved over the real one: the player leaves.</summary>
    private IEnumerator StateBuild(KyMasterDataStageMakerStageRecord ground, KyStageMakerStageSaveData? saved, bool isUndoRedoReset)
    {
        bool isDone = false;
        Exception? failure = null;
        // Ends through one of two callbacks, and the loop waits for either. After a failure this
        // routine never returns, so callers may take the stage as whole once it does.
        KyStageMakerBuildManager.Instance.LoadStageForMaker(ground, saved, isUndoRedoReset, () => isDone = true, error => failure = error);
        while (!isDone && failure is null) yield return null;
        if (failure is null) yield break;
        Log.Exception(failure);
        // Must come before ShowLoadError, which saves the current draft on the way out: the
        // half-built pieces must not count as an edit.
        KyStageMakerDataHolder.Instance.IsEditStageItem = false;
        ShowLoadError();
        while (true) yield return null;
    }

    /// <summary>
    /// Used after the first build and after each change of ground, since these settings belong to
    /// the ground just loaded.
    /// </summary>
    private static void SettleGround()
    {
        KyBattleController.DisableLiveArea();
        KyBattleController.AdatpFogDensityStart();
        KyBattleController.AdaptDirectionalLightRotationDefault();
    }

    private IEnumerator StateCreateBuilder()
    {
        var player = new structure.Player
        {
            user = new structure.User { userId = BuilderId },
            heroInfo = new structure.HeroInfo { heroId = KyStageMakerDefine.STAGE_MAKER_HERO_ID },
        };
        // The hero arrives through the callback. If none came, m_player is still null, and
        // ShowLoadError sets the flag that stops the start.
        yield return KyStageMakerMain.Instance.FactoryLink.CreateBuilder(player, hero => m_player = hero);
        if (m_player == null) ShowLoadError();
    }
}
