/*
 * Wires the stage editor's menu buttons to trial, save, exit and help. All four handlers work on
 * or around the one draft held by KyStageMakerDataHolder, so CurrentStageInfo has to be set before
 * trial or save is tapped. Trial and exit both store the draft through KeepUnsaved but treat a
 * failure differently: trial goes on regardless, while exit asks the player again. Exit runs from
 * onClickExitButton through the confirm dialog to Leave and then OpenDrafts.
 */
using System.Reactive;
using Main.Windows;

namespace Vandrix;

/// <summary>What can be done with the stage that is being built: try it, save it, leave it.</summary>
public sealed class KyConfigMenuStageMaker : KyConfigMenuContentBase
{
    [TemplateField(Required = true)] public KyConfigMenueWindow m_configMenu = null!;
    [TemplateField(Required = true)] public Button m_btnTrial = null!, m_btnSave = null!, m_btnExit = null!, m_btnStageMakerHelp = null!;

    /// <summary>Shows the game's pages. The scene names it.</summary>
    public SimpleHtmlWindow? m_simpleHtmlWindow;
    public int SIMPLE_HTML_STAGEMAKER_HELP_INDEX = 17;

    private static KyStageMakerDataHolder Drafts => KyStageMakerDataHolder.Instance;

    protected override void _onAwake()
    {
        m_btnTrial.OnClickUniqueAsObservable().Subscribe(static _ => onClickTrialButton()).BindTo(this);
        m_btnSave.Click.AsObservable().Subscribe(static _ => onClickSaveButton()).BindTo(this);
        m_btnExit.OnClickUniqueAsObservable().Subscribe(_ => onClickExitButton()).BindTo(this);
        m_btnStageMakerHelp.OnClickUniqueAsObservable().Subscribe(_ => onClickStageMakerHelp()).BindTo(this);
    }

    private static void onClickTrialButton()
    {
        // The result is not awaited: a failed save is only logged, and the trial still starts
        // because it gets its own stage data from the build manager.
        KeepUnsaved().Subscribe(static _ => { }, Log.Exception);
        // The menu is not closed here; if it is still open when the scene ends, its
        // DestructionStep saves the settings.
        KyStageMakerUtility.MoveToTrialScene(
            KyStageMakerBuildManager.Instance.CreateStageSaveData(), Drafts.CurrentStageInfo!, KyStageMakerDefine.ReturnPlace.StageMakerEditMode);
    }

    private static void onClickSaveButton()
    {
        KyStageMakerViewManager.Instance.ShowSelectSaveStage(
            true, KyStageMakerUiSelectSaveStageView.Mode.Overwrite, Drafts.CurrentStageInfo!);
        KyConfigMenueWindow.Close();
    }

    private void onClickExitButton()
    {
        // Closes the menu, which saves the settings, and runs the exit callbacks before the player
        // has answered the dialog.
        m_configMenu.OnExit();
        OutgameDialogManager.Instance.ShowConfirmDialog(
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER),
            KyMasterDataText.GetText(Drafts.IsEditStageItem
                ? TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_CONFIRM_EXIT_NOT_SAVED
                : TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_CONFIRM_EXIT),
            Leave,
            null,
            null);
    }

    /// <summary>The page lies below the menu, which makes room for it.</summary>
    private void onClickStageMakerHelp()
    {
        KyConfigMenueWindow.Close();
        m_simpleHtmlWindow!.Open(SIMPLE_HTML_STAGEMAKER_HELP_INDEX);
    }

    /// <summary>What the disk has no room for is only given up when the player says so.</summary>
    private static void Leave() => KeepUnsaved().Subscribe(static _ => OpenDrafts(), static _ => OutgameDialogManager.Instance.ShowConfirmDialog(
        KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER),
        KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_CONFIRM_EXIT_DISK_IS_FULL),
        OpenDrafts,
        null,
        null));

    private static void OpenDrafts() =>
        KySceneManager.Instance.ChangeSceneWithCloseTransitionWhite(KySceneNameDefine.StageMaker, isShowTips: false);

    /// <summary>
    /// A failure reaches the subscriber as an error, so each caller must pass its own error
    /// handler.
    /// </summary>
    private static IObservable<Unit> KeepUnsaved() =>
        Drafts.SaveEditStageInfo(Drafts.CurrentStageInfo, isContinueData: true, isGenerateStageData: true);
}
