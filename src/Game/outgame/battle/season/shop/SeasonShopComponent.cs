/*
 * Shows one row of the season shop as a heading or a product. SetData turns on one of the two
 * roots and gives the layout the height that suits it. The click is subscribed once in StartStep,
 * and Select reads Item only when pressed, so a row that gets new data acts on what it shows now.
 * Costumes go to the hero view, other products to the exchange window.
 */
using Main.Common;
using Main.Windows;

namespace Main.Battle.SeasonShop;

/// <summary>A row of the season shop: a product, which leads to its exchange, or a heading.</summary>
public sealed class SeasonShopComponent : FixedListPanelComponent<SeasonShopItem>
{
    public LayoutElement layout = null!;
    public RectTransform bannerRootTransform = null!, productRootTransform = null!;
    public Image imgBanner = null!, imgItemIcon = null!, imgCostumeIcon = null!;
    public TextLabel txtBannerTitle = null!, m_name = null!, txtDescription = null!, txtTicketNum = null!;
    public Button btnSelect = null!;

    /// <summary>
    /// Reads Item, which is why SetData stores it before it calls ShowProduct.
    /// </summary>
    private bool IsCostume => Item.rewardRecord.Type == MASTER_REWARD_ID.TYPE_HERO;

    public override void SetData(SeasonShopItem item)
    {
        Item = item;
        bool isBanner = item.type == SeasonShopItem.ItemType.Banner;
        bannerRootTransform.SceneObject.SetActive(isBanner);
        productRootTransform.SceneObject.SetActive(!isBanner);
        if (isBanner) ShowBanner(item);
        else ShowProduct(item);
    }

    protected override void StartStep() => btnSelect.OnClickUniqueAsObservable().Subscribe(_ => Select()).BindTo(this);

    private void ShowBanner(SeasonShopItem item)
    {
        disposables.Add(imgBanner.ShowLoaded(item.bannerImagePath.Length > 0 ? item.bannerImagePath : null));
        // The height is needed twice: here for the banner itself, and in the layout for the room
        // the row takes in the list.
        bannerRootTransform.SizeDelta = bannerRootTransform.SizeDelta with { Y = item.bannerHeight };
        layout.PreferredHeight = item.bannerHeight;
        txtBannerTitle.Text = item.bannerTitleText;
    }

    private void ShowProduct(SeasonShopItem item)
    {
        // Set for each product, as the row may have held a heading of another height before.
        layout.PreferredHeight = productRootTransform.SizeDelta.Y;
        m_name.Text = item.rewardRecord.Name();
        txtDescription.Text = item.rewardRecord.Info();
        txtTicketNum.Text = $"{item.seasonShopRecord.exchange_rate}";
        // Only one of the two icons is loaded below, so the other must not keep a picture from
        // earlier data.
        imgItemIcon.Enabled = imgCostumeIcon.Enabled = false;
        disposables.Add((IsCostume ? imgCostumeIcon : imgItemIcon).ShowLoaded(KyMasterDataUtility.RewardIconDetail(item.rewardRecord)));
    }

    private void Select()
    {
        if (IsCostume)
        {
            Item.seasonShopHeroView.Show(Item.seasonShopRecord, Item.rewardRecord);
            return;
        }
        WindowsManager.Instance.Show<SeasonShopProductExchangeWindow, (KyMasterDataSeasonShopRecord, KyMasterDataRewardRecord)>(
            (Item.seasonShopRecord, Item.rewardRecord));
    }
}
