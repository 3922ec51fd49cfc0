namespace Vandrix;

/// <summary>A button for the tutorials, which has no effect.</summary>
public sealed class KyConfigMenuContentDebugClearTutorial : KyConfigMenuDebugContent
{
    public void OnButtonClick() { }
}
