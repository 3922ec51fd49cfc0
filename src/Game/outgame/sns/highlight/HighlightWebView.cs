using System.Reactive.Disposables;
using Main.Windows;

namespace Main.Sns.Highlight;

/// <summary>The tab that shows a web page, with a banner above it.</summary>
public sealed class HighlightWebView : Component
{
    public RawImage m_imgBanner = null!;
    public Button m_btnBanner = null!;
    public LayoutElement m_layoutBanner = null!;
    public TextLabel m_txtBannerInfo = null!;

    /// <summary>What the page leaves free of the screen.</summary>
    public Vector2 m_margineLeftRight, m_margineTopBottom;

    private KyMasterDataFixBannerRecord? m_fixBannerRecord;
    private IDisposable m_bannerLoad = Disposable.Empty;

    public void Show(string aUrl, KyMasterDataFixBannerRecord? aBannerInfo)
    {
        m_fixBannerRecord = aBannerInfo;
        SceneObject.SetActive(true);
        InMenuHtmlWindow page = MainControl.Instance.InMenuHtmlWindow;
        page.SetMargine(m_margineLeftRight.X, m_margineLeftRight.Y, m_margineTopBottom.X, m_margineTopBottom.Y);
        page.Open(aUrl, aIsClickToActivateBrowser: true);
        m_bannerLoad.Dispose();
        m_bannerLoad = m_imgBanner.ShowFromWeb(aBannerInfo?.WebImagePath ?? "", m_layoutBanner);
        m_txtBannerInfo.Text = aBannerInfo?.InfoText ?? "";
        m_btnBanner.Interactable = aBannerInfo is { URL.Length: > 0 } && NewsLink.IsPage(aBannerInfo.LinkType);
    }

    public void Hide()
    {
        SceneObject.SetActive(false);
        MainControl.Instance.InMenuHtmlWindow.Close();
    }

    protected override void StartStep() =>
        m_btnBanner.Click.Add(() => NewsLink.OpenPage(m_fixBannerRecord!.LinkType, m_fixBannerRecord.URL));
}
