namespace Main.Sns.Highlight;

/// <summary>One tab of the notices.</summary>
public sealed class HighlightTabItem
{
    public int Category;
    public string Name = "";
    public bool IsSelected, IsNew, IsWebView;
    public string WebViewUrl = "";
    public KyMasterDataFixBannerRecord? WebBannerInfo;

    /// <summary>1 at the top of its list, 0 at the bottom.</summary>
    public float ScrollPos = 1;
}
