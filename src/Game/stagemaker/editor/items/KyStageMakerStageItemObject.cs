namespace Vandrix;

/// <summary>A thing that stands about.</summary>
public sealed class KyStageMakerStageItemObject : KyStageMakerStageItemBase
{
    public override void OnPutStage(KyBlockMapItem? mapItem) => Show(BlockConnectionStateBit.ALL);
}
