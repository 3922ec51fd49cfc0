namespace Vandrix;

/// <summary>A piece of wall, which bends with its neighbours.</summary>
public sealed class KyStageMakerStageItemWall : KyStageMakerStageItemBase
{
    public override void OnPutStage(KyBlockMapItem? mapItem)
    {
        if (mapItem is null) Show(0);
        else mapItem.changeConnectStateHandler = OnChangeConnectStage;
    }

    private void OnChangeConnectStage(KyBlockMapItem mapItem) => Show(mapItem.connectBit);
}
