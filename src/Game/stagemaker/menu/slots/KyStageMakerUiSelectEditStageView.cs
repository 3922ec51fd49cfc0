/*
 * Opens the list of drafts, fills it again on each return, and asks before the player leaves for
 * the main scene. The first filling uses m_stageInfoList, which has to be set before the screen
 * opens; returns use the current list of the data holder instead.
 */
using System.Reactive.Linq;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using static Vandrix.TEXT_ID_STAGEMAKER;

namespace Vandrix;

/// <summary>The player's drafts, and the way to a new one. From here the player goes home.</summary>
public sealed class KyStageMakerUiSelectEditStageView : MainContentView
{
    public KyStageMakerUiSelectEditStageList panel = null!;
    public Image m_imgBackground = null!;

    /// <summary>What the screen shows when it opens.</summary>
    [NotInTemplate] public List<common.StageMakerClientStageInfo>? m_stageInfoList;

    /// <summary>
    /// With null the screen opens at once, but the list stays unfilled and no opening transition is
    /// played.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => m_stageInfoList is null
        ? Observable.Return(true)
        : Streams.WhenAll(
            ObservableMasterData.Load<KyMasterDataStageMakerStage>(),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.ARENATEXT)).ThenShow(_ =>
        {
            // Waits for both loads, since the list looks up the stage records while it builds its
            // rows.
            panel.SetData(m_stageInfoList);
            KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
            m_imgBackground.ShowLoaded(KyStageMakerDefine.EDIT_STAGE_LIST_BG_IMAGE).BindTo(this);
        });

    /// <summary>Drafts may have been saved, copied or deleted meanwhile.</summary>
    public override void BeforeDisplayOnBack(MainContentView? preview) =>
        panel.SetData(KyStageMakerDataHolder.Instance.ClientStageInfoList);

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        if (!CanStay(preview)) return base.OnBackButton(preview);
        OutgameDialogManager.Instance.ShowConfirmDialog(
            KyMasterDataText.GetText(TX_STAGEMAKER), KyMasterDataText.GetText(TX_STAGEMAKER_DIALOG_CONFIRM_RETURN), GoHome, null, null);
        // Returned while the dialog is still open, so the button itself does not leave the screen;
        // only GoHome does, once the player confirms.
        return Observable.Return(false);
    }

    private static void GoHome()
    {
        // Set before the scene change, so that it is in place when the main scene starts. In local
        // save mode it keeps its value.
        if (!KyGameStatus.Instance.IsLocalSaveMode) KyGameStatus.Instance.menuDestination = KyGameStatus.EMenuDestination.StageMakerMenu;
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }
}
