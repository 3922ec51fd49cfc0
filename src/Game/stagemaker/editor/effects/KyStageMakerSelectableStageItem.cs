namespace Vandrix;

/// <summary>A piece that players are offered.</summary>
public sealed class KyStageMakerSelectableStageItem(KyMasterDataStageMakerItemRecord row)
{
    public int stageItemMastId = row.id;
    public KyMasterDataStageMakerItemRecord stageItemRecord = row;
    public bool isLimitPutMax, isRequiredPut;
}
