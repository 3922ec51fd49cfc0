/*
 * Opens with the first banner of its list and moves on by btnNext, each step removing the banner
 * it shows. The list must hold at least one banner on opening, as ShowNext reads item[0] without a
 * check. m_picture holds the current picture's load, which the next banner's load replaces and
 * disposes of.
 */
using System.Reactive.Disposables;
using Main.Sns;
using message;

namespace Main.Windows;

/// <summary>Shows the banners of a login one after another, and takes them out of their list.</summary>
public sealed class LoginBannerPopup : BaseWindow<List<ResGetHighlight.LoginPopupInfo>>
{
    public RawImage imgBanner = null!;
    public LayoutElement bannerBox = null!;
    public Button btnBanner = null!, btnNext = null!;
    private readonly SerialDisposable m_picture = new();
    private string webviewurl = "";
    private MASTER_INFOMATION_ID linkType;

    public override void OnBackKey() => RewardPages.PressShown(btnNext, btnClose!);

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnBanner.Click.Add(FollowLink);
        btnNext.Click.Add(() =>
        {
            OnOpen.Raise();
            ShowNext();
        });
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(List<ResGetHighlight.LoginPopupInfo> item) => ShowNext();

    protected override void DestructionStep() => m_picture.Dispose();

    private void ShowNext()
    {
        ResGetHighlight.LoginPopupInfo banner = item[0];
        item.RemoveAt(0);
        m_picture.Disposable = imgBanner.ShowFromWeb(MainUtility.ReplaceWebViewURL(banner.bannerUrl), bannerBox);
        webviewurl = MainUtility.ReplaceWebViewURL(banner.webViewUrl);
        linkType = (MASTER_INFOMATION_ID)banner.linkType;
        btnBanner.Interactable = webviewurl.Length > 0;
        // The count is taken after the removal. Of three banners the first leaves 2 and passes
        // true; the last leaves 0 and passes false.
        RewardPages.ShowWayOn(btnNext, btnClose!, item.Count > 0);
    }

    private void FollowLink()
    {
        if (NewsLink.IsPage(linkType)) NewsLink.OpenPage(linkType, webviewurl);
    }
}
