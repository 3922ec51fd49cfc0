/*
 * Draws one place to save in and decides whether a tap saves at once or first shows the draft that
 * lies there. Both ways end in saveStage, which gives the place number to the view's Save; the
 * view knows what is saved and whether it is a copy. On the longer way the detail screen gets
 * onClickOverwrite as a callback, which asks once more.
 */
using System.Reactive;
using Main.Common;
using static Vandrix.TEXT_ID_STAGEMAKER;

namespace Vandrix;

/// <summary>A place that a stage can be saved in. What would be lost there is shown first.</summary>
public sealed class KyStageMakerUiSelectSaveStageComponent : CustomListViewItem<KyStageMakerUiSelectSaveStageItem>
{
    public KyStageMakerUiSelectSaveStageView m_saveStageView = null!;
    public RawImage m_imgBanner = null!;
    public TextLabel m_txtName = null!, m_txtLastModified = null!, m_txtButtonName = null!, m_txtCoverName = null!;
    public Button m_btnSelect = null!;

    /// <summary>Lies over a free place.</summary>
    public SceneObject m_stageMakerCover = null!;

    /// <summary>Marks the place that the stage belongs to.</summary>
    public SceneObject m_goEditting = null!;

    private static string Text(TEXT_ID_STAGEMAKER id) => KyMasterDataText.GetText(id);

    public override void SetData(KyStageMakerUiSelectSaveStageItem item)
    {
        Item = item;
        // A free place also carries a draft object, so the flag decides here and not a null check.
        common.StageMakerStageInfo? stage = item.isEmpty ? null : item.clientStageInfo.stageInfo;
        m_txtName.Text = stage?.stageName ?? "";
        m_txtLastModified.Text = stage is null ? "" : KyStageMakerUtility.GetLastModifiedText(stage.localModiDt);
        m_txtCoverName.Text = Text(TX_STAGEMAKER_EDIT_STAGE_EMPTY_SLOT);
        m_stageMakerCover.SetActive(item.isEmpty);
        m_goEditting.SetActive(item.isEditting);
        // The order matters, because a free place can also be the one chosen for the stage. If a
        // stage without a place is given free place 2, that row has both flags and must offer
        // saving, not overwriting.
        m_txtButtonName.Text = item switch
        {
            { isEmpty: true } => Text(TX_STAGEMAKER_DETAIL_SAVE),
            { isEditting: true } => Text(TX_STAGEMAKER_DETAIL_OVERWRITE),
            _ => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_SELECT),
        };
        m_imgBanner.SceneObject.SetActive(!item.isEmpty);
        if (!item.isEmpty) KyStageMakerEditStageBannerLoader.Instance.LoadAndApplyTexture(m_imgBanner, item.clientStageInfo, disposables);
    }

    protected override void StartStep() => m_btnSelect.OnClickUnique(_ =>
    {
        // Only Overwrite mode has the short way: the stage's own place or a free one is saved to
        // at once. Another draft's place goes through the detail screen, and so does each place in
        // Copy mode, even a free one.
        bool losesNothing = Item.isEditting || Item.isEmpty;
        if (losesNothing && m_saveStageView.SaveMode == KyStageMakerUiSelectSaveStageView.Mode.Overwrite) saveStage();
        else KyStageMakerViewManager.Instance.ShowStageDetail(
            true,
            KyStageMakerUiStageDetailView.Mode.Overwrite,
            new KyStageMakerUiStageDetailView.StageDetailInfo
            {
                ClientStageInfo = Item.clientStageInfo,
                OnClickOverwrite = onClickOverwrite,
            });
    }).BindTo(this);

    private void onClickOverwrite() => OutgameDialogManager.Instance.ShowConfirmDialog(
        Text(TX_STAGEMAKER), Text(TX_STAGEMAKER_DIALOG_CONFIRM_OVERWRITE), saveStage, null, null);

    /// <summary>
    /// Works for free places too, as EditSlots.NewDraft has given their empty drafts the number of
    /// the place.
    /// </summary>
    private void saveStage() => m_saveStageView.Save(Item.clientStageInfo.editNo);
}
