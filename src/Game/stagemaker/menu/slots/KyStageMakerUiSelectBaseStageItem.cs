/*
 * Wraps one stage record as the item that a row is filled from.
 */
namespace Vandrix;

/// <summary>Surroundings to build in.</summary>
public sealed class KyStageMakerUiSelectBaseStageItem(KyMasterDataStageMakerStageRecord stageRecord)
{
    public KyMasterDataStageMakerStageRecord stageRecord { get; } = stageRecord;
}
