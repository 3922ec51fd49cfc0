/*
 * Shows one kind of surroundings as a row; a tap writes its id into the draft that the view holds
 * and passes that draft on to the editor.
 */
using Main.Common;

namespace Vandrix;

/// <summary>Surroundings to build in. A tap opens the editor there.</summary>
public sealed class KyStageMakerUiSelectBaseStageComponent : CustomListViewItem<KyStageMakerUiSelectBaseStageItem>
{
    public KyStageMakerUiSelectBaseStageView stageListView = null!;
    public Image imgBanner = null!;
    public TextLabel txtName = null!, txtInfo = null!;
    public Button btnSelect = null!;

    public override void SetData(KyStageMakerUiSelectBaseStageItem item)
    {
        Item = item;
        txtName.Text = item.stageRecord.Name;
        txtInfo.Text = item.stageRecord.Info;
        disposables.Add(imgBanner.ShowLoaded(item.stageRecord.thumbnail));
    }

    protected override void StartStep() => btnSelect.OnClickUnique(_ =>
    {
        // Read at the tap, so the view's Ready must have run by then, with a draft whose stageInfo
        // is not null, as EditSlots.NewDraft makes it.
        common.StageMakerClientStageInfo chosen = stageListView.SelectedStageInfo;
        chosen.stageInfo!.baseStageId = Item.stageRecord.id;
        KyStageMakerMain.Instance.OnSelectEditStage(chosen);
    }).BindTo(this);
}
