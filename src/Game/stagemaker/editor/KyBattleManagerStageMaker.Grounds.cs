/*
 * Swaps the ground under the stage being edited while the transition hides the screen.
 * changeBackground starts one routine, which closes the picture, replaces the ground scene, keeps
 * or rebuilds the pieces, and opens the picture again. Pieces are rebuilt only when the new ground
 * has another time of day. The new ground goes into the draft last, once everything stands on it.
 */
using System.Collections;

namespace Vandrix;

// Another ground for the same stage.
public sealed partial class KyBattleManagerStageMaker
{
    /// <summary>Another ground is on its way.</summary>
    public bool IsChangingGround { get; private set; }

    /// <summary>One at a time: what is tapped while the picture closes changes nothing.</summary>
    public void changeBackground(int baseStageId)
    {
        if (IsChangingGround) return;
        IsChangingGround = true;
        StartRoutine(StateChangeBackground(baseStageId));
    }

    /// <summary>
    /// The old ground may go only once the transition is fully closed. The flag falls at the very
    /// end, so a second change can't start while this one still loads or cleans up.
    /// </summary>
    private IEnumerator StateChangeBackground(int baseStageId)
    {
        KySceneManager scenes = KySceneManager.Instance;
        scenes.PlayCloseTransition();
        while (!scenes.IsClosed()) yield return null;
        ShowLoadingMark(true);
        yield return StateChangeBackgroundInternal(baseStageId);
        SetUpPeacefulStage();
        yield return null;
        KyBattleGuiStageLandNameManager.ReActivateStageLands();
        yield return Scenes.UnloadUnusedAssets();
        ShowLoadingMark(false);
        scenes.PlayOpenTransition(ignoreTimeScale: false);
        IsChangingGround = false;
    }

    private IEnumerator StateChangeBackgroundInternal(int baseStageId)
    {
        KyMasterDataStageMakerStage grounds = KyMasterDataStageMakerStage.Instance;
        common.StageMakerStageInfo edited = KyStageMakerDataHolder.Instance.CurrentStageInfo!.stageInfo!;
        KyMasterDataStageMakerStageRecord next = grounds.GetRecordById(baseStageId)!;
        // Compared before the draft is given the new id below; afterwards both sides would be the
        // same ground.
        bool isSameTime = grounds.GetRecordById(edited.baseStageId)?.timeframe == next.timeframe;
        KyBattleGuiStageLandNameManager.ClearAllLandNames();
        // Must come before StateLoadGround, which overwrites the name of the scene to unload.
        yield return Scenes.Unload(m_prevLoadedBgSceneName);
        yield return StateLoadGround(next);
        KyBattleGuiStageLandNameManager.ManualSetup();
        yield return null;
        if (isSameTime) KeepPieces();
        else yield return StateDressPieces(next);
        SettleGround();
        // If the rebuild fails, StateBuild never returns, so the draft still names the old ground.
        edited.baseStageId = baseStageId;
        KyStageMakerDataHolder.Instance.IsEditStageItem = true;
    }

    /// <summary>
    /// The pieces stay as they are. Only what depends on the ground is renewed: the places of the
    /// land icons, and whether the new scenery is hidden, which a freshly loaded ground doesn't
    /// know.
    /// </summary>
    private static void KeepPieces()
    {
        KyStageMakerBuildManager builder = KyStageMakerBuildManager.Instance;
        KyBattleGuiStageLandNameManager.SetIsVisible(false);
        foreach (KyStageMakerStageItemLandPoint land in builder
            .GetStageItemsByDisplayCategory((int)MASTER_STAGEMAKER_ID.DISPLAY_TYPE_PORTAL)
            .OfType<KyStageMakerStageItemLandPoint>()) land.ResetIconPos();
        KyStage? stage = KyBattleController.LoadedStage;
        if (stage != null) stage.ChangeStageVisible(!builder.IsHideBgObject);
    }

    /// <summary>At another time of day all pieces look otherwise, also the one in the builder's hand.</summary>
    private IEnumerator StateDressPieces(KyMasterDataStageMakerStageRecord ground)
    {
        // Taken before the meshes are cleared, because the pieces are built anew from this copy.
        KyStageMakerStageSaveData saved = KyStageMakerBuildManager.Instance.CreateStageSaveData();
        KyStageMakerStageItemMeshFactory.Instance.Clear();
        yield return Scenes.UnloadUnusedAssets();
        yield return StateBuild(ground, saved, isUndoRedoReset: false);
        KyStageMakerActiveStageItem active = KyStageMakerActiveStageItem.Instance;
        if (active.SelectedObject == null) yield break;
        yield return null;
        // Selecting the same id again renews the held piece, which is not among those built from
        // the saved data.
        active.SelectStageItem(active.SelectedObject.StageItemMastId);
    }
}
