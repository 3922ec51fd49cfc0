using Main.CacheData;
using Main.Common;
using Main.Sns;
using static Vandrix.MASTER_INFOMATION_ID;

namespace Main.Battle;

/// <summary>The banner below the menu of battles.</summary>
public sealed class BannerView : MainContentView
{
    public SceneObject m_Root = null!;

    /// <summary>For a picture out of the bundles. Banners come from the web, so it stays hidden.</summary>
    public Image? m_Image;
    public Button? m_Button;
    public RawImage m_ImageWeb = null!;
    public Button m_ButtonWeb = null!;
    public LayoutElement m_LayoutBannerWeb = null!;

    private KyMasterDataFixBannerRecord? m_Banner;

    public void Setup()
    {
        m_Banner = KyMasterDataFixBanner.Instance.GetSingleRecordByRank(FIX_BANNER_BATTLE, (int)ObservableUserData.User!.battleRank);
        m_Root.SetActive(m_Banner is not null);
        if (m_Banner is null) return;
        BattleMenuUtility.LoadWebTexture(m_Banner.WebImagePath, m_ImageWeb, m_LayoutBannerWeb);
        m_ButtonWeb.Interactable = NewsLink.IsPage(m_Banner.LinkType)
            ? m_Banner.URL.Length > 0
            : m_Banner.LinkType is LINK_MINIGAME or LINK_SEASONSHOP;
    }

    protected override void StartStep()
    {
        if (m_Image != null) m_Image.SceneObject.SetActive(false);
        m_ButtonWeb.Click.Add(() =>
        {
            if (m_Banner is { } banner) NewsLink.Follow(banner.LinkType, banner.URL, banner.url_link);
        });
        base.StartStep();
    }
}
