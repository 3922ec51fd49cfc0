/*
 * Draws one row of the draft list and decides by the flags of its item what a tap does. SetData
 * fills the row and sets its height, both on the layout and on the item. StartStep registers the
 * tap once, and the handler reads Item when it runs, so it follows the latest SetData. A tap
 * passes up to two questions before onSelectItem opens the next screen.
 */
using System.Reactive.Linq;
using Main.Common;
using static Vandrix.TEXT_ID_STAGEMAKER;

namespace Vandrix;

/// <summary>A draft, a free place, work that was not saved, or the way to a new stage.</summary>
public sealed class KyStageMakerUiSelectEditStageComponent : CustomListViewItem<KyStageMakerUiSelectEditStageItem>
{
    public KyStageMakerUiSelectEditStageView stageListView = null!;
    public RawImage imgBanner = null!;
    public TextLabel txtName = null!, txtLastModified = null!, txtCoverName = null!;
    public Button btnSelect = null!;

    /// <summary>Lies over a row without a stage.</summary>
    public SceneObject stageMakerCover = null!;
    public LayoutElement layoutElement = null!;

    /// <summary>Marks work that was not saved.</summary>
    public SceneObject goSuspend = null!;

    /// <summary>
    /// Negative until the first SetData has stored the height that the layout came with.
    /// </summary>
    private float m_defaultPreferredHeight = -1;

    /// <summary>
    /// Needs Item and the stored height, so SetData reads it only after setting both.
    /// </summary>
    public float Height => Item.isEmpty ? layoutElement.MinHeight : m_defaultPreferredHeight;

    private static string Text(TEXT_ID_STAGEMAKER id) => KyMasterDataText.GetText(id);

    public override void SetData(KyStageMakerUiSelectEditStageItem item)
    {
        Item = item;
        // Has to come before PreferredHeight is overwritten, and only once. With a preferred
        // height of 200 and a minimum of 80, a row that showed a free place is left at 80; reading
        // it again would make 80 the height of drafts too.
        if (m_defaultPreferredHeight < 0) m_defaultPreferredHeight = layoutElement.PreferredHeight;
        item.Height = layoutElement.PreferredHeight = Height;
        // Unsaved work counts as a stage. The flags decide, not a null check, because new and free
        // rows carry an empty draft as well.
        bool hasStage = !item.isNew && !item.isEmpty;
        common.StageMakerStageInfo? stage = hasStage ? item.clientStageInfo.stageInfo : null;
        txtName.Text = stage?.stageName ?? "";
        txtLastModified.Text = stage is null ? "" : KyStageMakerUtility.GetLastModifiedText(stage.localModiDt);
        txtCoverName.Text = Text(item.isNew ? TX_STAGEMAKER_EDIT_STAGE_CREATE_NEW : TX_STAGEMAKER_EDIT_STAGE_EMPTY_SLOT);
        stageMakerCover.SetActive(!hasStage);
        goSuspend.SetActive(item.isContinue);
        btnSelect.SceneObject.SetActive(!item.isEmpty);
        imgBanner.SceneObject.SetActive(hasStage);
        if (hasStage) KyStageMakerEditStageBannerLoader.Instance.LoadAndApplyTexture(imgBanner, item.clientStageInfo, disposables);
    }

    /// <summary>Work that was not saved is given up when another stage is opened, so the player is asked first.</summary>
    protected override void StartStep() => btnSelect.OnClickUnique(_ =>
    {
        KyStageMakerDataHolder holder = KyStageMakerDataHolder.Instance;
        // The row of the unsaved work itself never asks, since opening it loses nothing.
        bool losesWork = !Item.isContinue && holder.ContinueStageInfo is not null;
        bool hasNoPlace = Item.isNew && holder.GetEmptyStageDataSlot() == 0;
        // The second dialog is created only after the first question gave a value, so a refusal
        // ends the chain. A new stage with unsaved work and no free place asks twice; a saved
        // draft without unsaved work asks nothing and opens at once.
        Confirm(losesWork, TX_STAGEMAKER_DIALOG_CONFIRM_DELETE_SUSPENDED_DATA)
            .SelectMany(_ => Confirm(hasNoPlace, TX_STAGEMAKER_DIALOG_SLOT_IS_FULL))
            .Subscribe(_ => onSelectItem())
            .BindTo(this);
    }).BindTo(this);

    /// <summary>Gives a value when the player may go on.</summary>
    private static IObservable<bool> Confirm(bool isAsked, TEXT_ID_STAGEMAKER question) => isAsked
        ? OutgameDialogManager.Instance.ShowConfirmCancelDialogAsObservable(
            Text(TX_STAGEMAKER),
            Text(question),
            Text(TX_STAGEMAKER_DIALOG_BUTTON_START),
            Text(TX_STAGEMAKER_DIALOG_BUTTON_CANCEL),
            handleBackButtonOnBlocking: false).Where(static goesOn => goesOn)
        : Observable.Return(true);

    private void onSelectItem()
    {
        common.StageMakerClientStageInfo stage = Item.clientStageInfo;
        // Unsaved work goes straight to the editor, while a new stage first needs its
        // surroundings.
        if (Item.isContinue) KyStageMakerMain.Instance.OnSelectEditStage(stage);
        else if (Item.isNew || Item.isEmpty) KyStageMakerViewManager.Instance.ShowSelectBaseStageList(true, stage);
        else KyStageMakerViewManager.Instance.ShowStageDetail(
            true,
            KyStageMakerUiStageDetailView.Mode.EditStage,
            new KyStageMakerUiStageDetailView.StageDetailInfo { ClientStageInfo = stage });
    }
}
