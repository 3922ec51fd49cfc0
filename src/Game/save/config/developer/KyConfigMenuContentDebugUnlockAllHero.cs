namespace Vandrix;

/// <summary>A button for the heroes, which has no effect.</summary>
public sealed class KyConfigMenuContentDebugUnlockAllHero : KyConfigMenuDebugContent
{
    public void OnButtonClick() { }
}
