namespace Vandrix;

/// <summary>A button for the content's state, which has no effect.</summary>
public sealed class KyConfigMenuContentDebugShowAssetBundleStatus : KyConfigMenuDebugContent
{
    public void ShowStatus() { }
}
