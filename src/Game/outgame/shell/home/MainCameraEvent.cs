namespace Main.World;

/// <summary>Hides the home's hero when the camera has flown away, and shows it when the camera comes back.</summary>
public sealed class MainCameraEvent : Component
{
    /// <summary>Called by the camera's clips.</summary>
    public void OnEvent(string message)
    {
        if (message is "IN" or "IN_Start") SetHeroDrawEnable(true);
        else if (message is "OUT" or "OUT_End") SetHeroDrawEnable(false);
    }

    public void SetHeroDrawEnable(bool enable)
    {
        if (MainControl.IsValid) MainControl.Instance.heroManager.currentHomeHero.ChangeHeroVisibility(enable);
    }
}
