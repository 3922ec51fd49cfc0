namespace Main.Windows;

/// <summary>The config menu's entry for a player whose data is damaged; the support's form opens in the browser.</summary>
public sealed class KyConfigMenuHomeDataRescue : Component
{
    public Button button = null!;

    protected override void StartStep()
    {
        bool isOffered = KyMasterDataAll.GetById(vdx_Param_All_ID.DATARESCUE_FORM_AVAILABLE) is { param1: >= 1 };
        SceneObject.SetActive(isOffered);
        if (isOffered) button.OnClickUniqueAsObservable().Subscribe(static _ => MainUtility.OpenDataRescueForm()).BindTo(this);
    }
}
