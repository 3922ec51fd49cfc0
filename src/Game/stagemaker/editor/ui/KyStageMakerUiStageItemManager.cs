namespace Vandrix;

/// <summary>Fills the slots from which the builder takes pieces.</summary>
public sealed class KyStageMakerUiStageItemManager : Singleton<KyStageMakerUiStageItemManager>
{
    public void Initialize(common.StageMakerClientStageInfo selectedStageInfo) => throw new NotSupportedException();
    public void SaveSelectedStageItem(int editNo) => throw new NotSupportedException();
}
