/*
 * Loads what the shop needs, hands the player's purchase benefits to bitCoinList, and withdraws
 * offers that may no longer hold. BeforeDisplay loads the tables and texts first, since the banner
 * step reads the purchase records and the benefit step reads a switch in KyMasterDataAll; only
 * then does SetData fill the list. A refresh takes the same path without the banner step, so the
 * pictures already held in banners stay.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using structure;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Shop;

/// <summary>The shop, which sells gems through the platform's store.</summary>
public sealed partial class ShopMenuView : MainContentView
{
    private const int ReopeningFrames = 30;

    public Abatar.MenuListView gachaListView = null!;
    public BitCoinList bitCoinList = null!;

    /// <summary>
    /// Keyed by pack id. A null entry is a picture that could not be loaded, and GetBanner answers
    /// null for it just as for a pack without a banner.
    /// </summary>
    private readonly Dictionary<int, Texture?> banners = [];

    public static IObservable<Unit> LoadPurchaseDataAsObservable() => Sns.RewardData.LoadWith(
        Load<KyMasterDataPurchase>(), Load<KyMasterDataPurchaseBenefits>(), Load<KyMasterDataAll>(), LoadText(TEXT_GROUP_INDEX.PURCHASE));

    /// <summary>
    /// Needs KyMasterDataAll to be loaded. With param1 at 0 the server is not asked and the list is
    /// empty. At 1 it is asked, and also when the record is missing, since null does not match the
    /// pattern.
    /// </summary>
    public static IObservable<List<PurchaseBenefits>> GetPurchaseBenefitsAsObservable() =>
        KyMasterDataAll.GetById(vdx_Param_All_ID.PURCHASE_BENEFITS_AVAILABLE) is { param1: < 1 }
            ? Observable.Return<List<PurchaseBenefits>>([])
            : ObservableSocket.Request(new ReqGetPurchaseBenefits()).Select(static answer => answer.purchaseBenefits);

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => LoadPurchaseDataAsObservable()
        .SelectMany(_ => DownloadBannersAsObservable())
        .SelectMany(static _ => GetPurchaseBenefitsAsObservable())
        .ThenShow(SetData);

    /// <summary>After a failure the list stays as it was.</summary>
    public void refresh() => LoadPurchaseDataAsObservable()
        .SelectMany(static _ => GetPurchaseBenefitsAsObservable())
        .Subscribe(SetData, static _ => { })
        .BindTo(this);

    public void SetData(IEnumerable<PurchaseBenefits> benefits) => bitCoinList.SetData(benefits);

    /// <summary>A banner that cannot be had is none.</summary>
    public IObservable<Unit> DownloadBannersAsObservable()
    {
        banners.Clear();
        // Each download turns its own failure into null, so one bad picture does not end the
        // others. LastOrDefaultAsync makes a single value of them all: three packs give one Unit,
        // so the benefits are asked for once, and no packs give one too, without which
        // BeforeDisplay would have nothing to go on with.
        return KyMasterDataPurchase.GetRecordList()
            .Where(static pack => pack.banner != 0)
            .Select(pack => WebTextureCache.Instance
                .LoadTextureAsObservable(MainUtility.ReplaceWebViewURL(TEXT_GROUP_INDEX.PURCHASE, pack.banner), false)
                .Catch(Observable.Return<Texture?>(null))
                .Do(banner => banners[pack.id] = banner)
                .AsUnit())
            .Merge()
            .LastOrDefaultAsync();
    }

    public Texture? GetBanner(int recordId) => banners.GetValueOrDefault(recordId);
    public bool ContainsOutOfTermBenefits() => bitCoinList.ContainsOutOfTermBenefits();
    public void HideBenefitsAdvertisement(IEnumerable<int> purchaseIds) => bitCoinList.HideBenefitAdvertisement(purchaseIds);
    public void HideBenefitsAdvertisement(int purchaseId) => bitCoinList.HideBenefitAdvertisement(purchaseId);

    /// <summary>A bonus is promised no longer once its pack may have been paid for.</summary>
    public void HideBenefitsAdvertisementAsPurchaseFailSafe(int purchaseId, ORVResult orvResult)
    {
        int code = orvResult.GetCode();
        // Unknown hides the bonus whatever its bits are. Any other code keeps the bonus if
        // PaymentErrorBit is set and hides it if the bit is clear.
        if (code == StoreCodes.Unknown || (code & StoreCodes.PaymentErrorBit) == 0) HideBenefitsAdvertisement(purchaseId);
    }

    /// <summary>What is shown is out of date: the shop closes, and opens again with the present offers.</summary>
    public void OfferReopening() => OutgameDialogManager.Instance.ShowInfomationDialog(
        GetText(TX_HOME_COMMON_CONFIRM), GetText(TX_MAIN_SHOP_REFLESH_NOTICE_MESSAGE), Reopen, null);

    /// <summary>Asks for the player's age bracket until they agree to its limit, or close the window.</summary>
    public void AskAge() => WindowsManager.Instance.Show<AgeCheckDialog, AgeCheckResult>(age =>
    {
        if (!age.needChargeCheck) return;
        WindowsManager.Instance.Show<ChargeCheckDialog, AgeCheckResult, bool>(age, agrees =>
        {
            if (!agrees) AskAge();
        });
    });

    protected override void StartStep()
    {
        base.StartStep();
        OnViewComplate.Add(static () => HomeTransitionEffect.Instance.HideEffect(-1));
    }

    protected override void DestructionStep() => Zt.Orv.ORVCallbackHandler.UnregisterCallbackByObject(this);

    /// <summary>
    /// The input block and the loading sign go up after Back and cover the ReopeningFrames frames
    /// in between. The block is lifted before Show, the sign after it.
    /// </summary>
    private void Reopen()
    {
        Back();
        Manager.SetBlocking(true);
        ObservableSocketUI.Instance.Loading(true);
        Streams.Frames(ReopeningFrames).Subscribe(_ =>
        {
            Manager.SetBlocking(false);
            Show();
            ObservableSocketUI.Instance.Loading(false);
        }).BindTo(this);
    }
}
