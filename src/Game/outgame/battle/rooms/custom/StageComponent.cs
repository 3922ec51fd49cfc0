/*
 * Shows one entry of the stage list, either a fixed stage or a random draw, and handles its
 * selection. A draw has no stage, so its texts and banner come from defaults chosen by team size.
 * Choosing puts the stage id and the random flag into MainViewArgs and then opens the regulation
 * view.
 */
using Main.CacheData;
using Main.Common;
using static Vandrix.KyMasterDataArenaStageInfo;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.Custom;

/// <summary>A stage to choose. It leads on to the room's rules.</summary>
public sealed class StageComponent : CustomListViewItem<StageItem>
{
    /// <summary>This stage is for those who own this icon.</summary>
    public const int collabStageId = 14, collabIconId = 99193;

    public StageListView stageListView = null!;
    public Image imgBanner = null!;
    public TextLabel txtName = null!, txtInfo = null!;
    public Button btnSelect = null!;
    public SceneObject imgUnavailable = null!;

    public bool IsCollabStageAvailable => ObservableUserData.Icon.List().Contains(collabIconId);

    /// <summary>
    /// A draw has a null stage, so this is false for it.
    /// </summary>
    private bool IsUnavailable => Item.stage?.id == collabStageId && !IsCollabStageAvailable;

    public override void SetData(StageItem item)
    {
        Item = item;
        imgUnavailable.SetActive(IsUnavailable);
        bool isForTwo = item.teamMembers == 2;
        txtName.Text = item.stage?.name() ?? KyMasterDataText.GetText(isForTwo ? TX_STAGE_LIST_RANDOM_NAME_02 : TX_STAGE_LIST_RANDOM_NAME);
        txtInfo.Text = item.stage?.info() ?? KyMasterDataText.GetText(isForTwo ? TX_STAGE_LIST_RANDOM_INFO_02 : TX_STAGE_LIST_RANDOM_INFO);
        disposables.Add(imgBanner.ShowLoaded(item.stage?.Banner ?? (isForTwo ? RANDOM_STAGE_IMAGE_PATH2 : RANDOM_STAGE_IMAGE_PATH)));
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnSelect.OnClickUnique(_ => Choose()).BindTo(this);
    }

    private void Choose()
    {
        // Checked again on the press, and left before MainViewArgs is touched.
        if (IsUnavailable)
        {
            OutgameDialogManager.Instance.ShowInfomationDialog(
                KyMasterDataText.GetText(TX_HOME_COMMON_CONFIRM),
                KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_CUSTOM_FOR_ONLY_COLLAB_ACQUIRED),
                okAction: null,
                KyMasterDataText.GetText(TX_HOME_COMMON_CLOSE));
            return;
        }
        // The draw is made here, on the press, and not when the list is filled. If it finds no
        // stage, nothing happens.
        if ((Item.stage ?? GetRecordByRandom(Item.teamMembers)) is not { } stage) return;
        MainViewArgs.Instance.StageId = stage.id;
        // Kept beside the id, which by now names a definite stage even when it was drawn.
        MainViewArgs.Instance.StageSelectByRandom = Item.isRandom;
        stageListView.RegulationView.Show(ObservableUserData.EBattleRegulationEditType.Custom);
    }
}
