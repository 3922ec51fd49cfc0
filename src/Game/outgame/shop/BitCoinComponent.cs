/*
 * Fills one row of the shop's list from a pack and its optional bonus, and passes taps on to
 * ShopMenuView. SetData has to run before anything else, because DisplayPurchaseBonus and the
 * charge and banner handlers read the Item that it stores.
 */
using Main.CacheData;
using Main.Common;
using static Vandrix.KyMasterDataText;

namespace Main.Shop;

/// <summary>One pack of gems in the shop.</summary>
public sealed class BitCoinComponent : FixedListPanelComponent<BitCoinItem>
{
    public TextLabel txtPrice = null!, txtTitle = null!, txtInfo = null!;
    public RawImage imgBannerWeb = null!;
    public LayoutElement layoutBannerWeb = null!;
    public Button btnBannerWeb = null!, btnCharge = null!;
    public SceneObject bonusRoot = null!;
    public Image imgBonusIcon = null!;
    public TextLabel txtBonusAmount = null!;
    public ShopMenuView shopMenuView = null!;

    /// <summary>A heap that grows with the pack: the row's icon tells how many of them are shown.</summary>
    public SceneObject[] m_gems = [];

    public override void SetData(BitCoinItem item)
    {
        Item = item;
        KyMasterDataPurchaseRecord pack = item.record;
        GoogleProductInfo? inStore = ObservableUserData.AosProductInfoList.Find(product => product.mProductId == pack.id_aos);
        // The store's own price text wins; without a matching product the master price is shown,
        // so 120 becomes "￥ 120-".
        txtPrice.Text = inStore?.mPrice ?? $"￥ {pack.price}-";
        txtTitle.Text = GetText(TEXT_GROUP_INDEX.PURCHASE, pack.text_name);
        txtInfo.Text = GetText(TEXT_GROUP_INDEX.PURCHASE, pack.text_info);
        // An icon of 3 shows the gems at 0, 1 and 2 and hides the rest; 0 hides them all.
        foreach ((int at, SceneObject gem) in m_gems.Index()) gem.SetActive(at < pack.icon);
        ShowBanner(pack.banner == 0 ? null : shopMenuView.GetBanner(pack.id));
        DisplayPurchaseBonus();
    }

    public void DisplayPurchaseBonus()
    {
        // A bonus is shown only if the player has some of it left, its master record exists and it
        // is on sale now. Failing any of these the reward is null and the bonus is hidden.
        KyMasterDataRewardRecord? reward =
            Item.bitMoneyBenefit is { remainCount: > 0 } bonus && KyMasterDataPurchaseBenefits.GetById(bonus.benefitsId) is { } offer
            && offer.IsOnSale()
                ? offer.GetReward()
                : null;
        bonusRoot.SetActive(reward is not null);
        if (reward is null) return;
        txtBonusAmount.Text = reward.Value();
        disposables.Add(imgBonusIcon.ShowLoaded(reward.Icon()));
    }

    public void HidePuchaseBenefitAdcertisement() => bonusRoot.SetActive(false);
    public bool IsShowingBenefit() => bonusRoot.ActiveSelf;

    protected override void StartStep()
    {
        btnCharge.OnClickUnique(_ =>
        {
            // Asked at the tap and not when the row was filled, since a bonus can run out while it
            // is on display.
            if (shopMenuView.ContainsOutOfTermBenefits()) shopMenuView.OfferReopening();
            else shopMenuView.ChargeItem(Item.record.id);
        }).BindTo(this);
        btnBannerWeb.OnClickUnique(_ =>
        {
            string url = GetText(TEXT_GROUP_INDEX.PURCHASE, Item.record.url);
            if (url.Length > 0) MainControl.Instance.SimpleHtmlWindow.OpenHeroPurchaseView(url);
        }).BindTo(this);
    }

    private void ShowBanner(Texture? banner)
    {
        imgBannerWeb.SceneObject.SetActive(banner != null);
        if (banner == null) return;
        // Only the minimum size is written. The preferred size stays the box to fit into, so a row
        // that is used again does not shrink from banner to banner.
        Vector2 size =
            MainUtility.GetPreserveAspect(layoutBannerWeb.PreferredWidth, layoutBannerWeb.PreferredHeight, banner.Width, banner.Height);
        (layoutBannerWeb.MinWidth, layoutBannerWeb.MinHeight) = (size.X, size.Y);
        imgBannerWeb.Texture = banner;
    }
}
