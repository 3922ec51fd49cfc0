namespace Vandrix;

/// <summary>Refreshes what the editor shows of the stage's pieces.</summary>
public sealed class KyStageMakerUiCommon : Singleton<KyStageMakerUiCommon>
{
    public void UpdateItemCount()
    {
        KyStageMakerUiFooterMainMenu.Instance.UpdateItems();
        KyStageMakerUiStageItemCapacity.Instance.UpdateItemCount();
    }
}
