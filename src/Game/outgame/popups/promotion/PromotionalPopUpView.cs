/*
 * Fills the window from its view model each time it opens, and connects the two buttons once in
 * StartStep. Their handlers read item when pressed, so they act for the offer shown at that time.
 * The picture goes either into textureImage from the web or into assetImage from the bundles, and
 * m_picture holds that load until the next opening or the window's destruction ends it.
 */
using System.Reactive.Disposables;
using Main.Sns;
using static Main.Windows.PromotionalPopUpDestination;

namespace Main.Windows;

/// <summary>Shows the picture of an offer, with the ways to its page and to its screen.</summary>
public sealed class PromotionalPopUpView : BaseWindow<IPromotionalPopUpViewModel>
{
    public RawImage textureImage = null!;
    public LayoutElement textureBox = null!;

    /// <summary>For a picture out of the bundles.</summary>
    public Image assetImage = null!;
    public Button openWebButton = null!, destinationButton = null!;
    public TextLabel destinationButtonText = null!;
    private readonly SerialDisposable m_picture = new();

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        openWebButton.Click.Add(() => NewsLink.OpenPage(MASTER_INFOMATION_ID.LINK_WEBVIEW, item.WebURL));
        destinationButton.Click.Add(GoToDestination);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(IPromotionalPopUpViewModel item)
    {
        // Only one of the two is loaded below, so both go off first; otherwise the last offer's
        // picture could stay visible in the other.
        textureImage.Enabled = assetImage.Enabled = false;
        m_picture.Disposable = item.TextureURL.Length > 0
            ? textureImage.ShowFromWeb(MainUtility.ReplaceWebViewURL(item.TextureURL), textureBox)
            : assetImage.ShowLoaded(item.TextureAssetPath.Length > 0 ? item.TextureAssetPath : null);
        openWebButton.Interactable = item.WebURL.Length > 0;
        // None falls to the OK text, in step with GoToDestination, which has no case for it and
        // only closes.
        destinationButtonText.Text = KyMasterDataText.GetText(item.Destination switch
        {
            PromotionalPopUpDestination.Shop => TEXT_ID_MAIN.TX_MAIN_PROMOTIONAL_POPUP_SHOP_MOVE,
            CardView => TEXT_ID_MAIN.TX_MAIN_PROMOTIONAL_POPUP_CARD_MOVE,
            HeroView => TEXT_ID_MAIN.TX_MAIN_PROMOTIONAL_POPUP_HERO_MOVE,
            _ => TEXT_ID_MAIN.TX_HOME_COMMON_OK,
        });
    }

    protected override void DestructionStep() => m_picture.Dispose();

    private void GoToDestination()
    {
        FooterMenu footer = FooterMenu.Instance;
        switch (item.Destination)
        {
            case HeroView: footer.ShowHeroMenu(cameraanim: true); break;
            case CardView: footer.ShowCardMenu(cameraanim: true); break;
            case PromotionalPopUpDestination.Shop: footer.GachaMenuView!.OpenShopView(); break;
        }
        Close();
    }
}
