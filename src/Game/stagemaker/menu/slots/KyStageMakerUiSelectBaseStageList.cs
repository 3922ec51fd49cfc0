using Main.Common;

namespace Vandrix;

/// <summary>All surroundings that there are to build in.</summary>
public sealed class KyStageMakerUiSelectBaseStageList
    : CustomListView<KyStageMakerUiSelectBaseStageComponent, KyStageMakerUiSelectBaseStageItem>
{
    public void SetData() => DataSource.Refill(KyMasterDataStageMakerStage.Instance.GetRecordList()
        .Select(static ground => new KyStageMakerUiSelectBaseStageItem(ground)));
}
