/*
 * Lets the player pick how often to take a product and exchanges tickets for it. BeforeOpen fills
 * in the product, works out the highest number and starts at 1; from then on a change of number
 * goes through Choose, which renews the totals and the buttons. ExchangeProduct asks, sends and
 * reports to OnExchangeProduct, and the window closes once the player has read the result.
 * TicketNum must be set before the opening, since only BeforeOpen reads it.
 */
using System.Reactive.Disposables;
using Main.Battle.SeasonShop;
using message;
using static Vandrix.MASTER_REWARD_ID;

namespace Main.Windows;

/// <summary>Exchanges season tickets for a product, for several at once where that can be had again and again.</summary>
public sealed class SeasonShopProductExchangeWindow : BaseWindow<(KyMasterDataSeasonShopRecord Product, KyMasterDataRewardRecord Reward)>
{
    public Image imgItem = null!;
    public TextLabel m_name = null!, txtDescription = null!, txtTicketNum = null!, txtExchangeRate = null!;

    /// <summary>How much energy or how many medals it comes to; and how often it is exchanged.</summary>
    public TextLabel txtExchangeNum = null!, m_times = null!;
    public Button btnUp = null!, btnDown = null!, btnExchange = null!;
    public SceneObject exchangeNumSelectorObject = null!, exchangeButtonDisableObject = null!;
    private readonly SerialDisposable m_picture = new();
    /// <summary>
    /// selectNum starts at 1 and is not checked in Choose; the locked buttons are what keeps it in
    /// range.
    /// </summary>
    private int selectNum = 1, exchangeableMaxNum;

    /// <summary>Gets the product's id, and how often it was exchanged.</summary>
    public Action<int, int, ResExchangeSeasonShopProduct>? OnExchangeProduct { get; set; }

    /// <summary>What the player has.</summary>
    public int TicketNum { get; set; }

    /// <summary>
    /// The question names the whole amount for energy and medals: 3 times a value of 500 gives
    /// 1500. Other types pass an empty text, and Ask trims the space this may leave at the end.
    /// </summary>
    public void ExchangeProduct(int productId, int num) => SeasonShopExchange.Ask(
        this,
        new ReqExchangeSeasonShopProduct { productId = productId, exchangeNum = num },
        item.Reward.Type switch
        {
            TYPE_EXP => string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_SEASONSHOP_REWARD_CARD_ENERGY), num * item.Reward.value),
            TYPE_FREE_MEDAL =>
                string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_SEASONSHOP_REWARD_FREE_MEDAL), num * item.Reward.value),
            _ => "",
        },
        answer => OnExchangeProduct?.Invoke(productId, num, answer),
        Close);

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        // The number is read at the click, so the request carries the latest choice.
        btnExchange.OnClickUniqueAsObservable().Subscribe(_ => ExchangeProduct(item.Product.product_id, selectNum)).BindTo(this);
        btnUp.Click.Add(() => Choose(selectNum + 1));
        btnDown.Click.Add(() => Choose(selectNum - 1));
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((KyMasterDataSeasonShopRecord Product, KyMasterDataRewardRecord Reward) item)
    {
        int price = item.Product.exchange_rate;
        m_name.Text = item.Reward.Name();
        txtDescription.Text = item.Reward.Info();
        txtTicketNum.Text = $"{TicketNum:N0}";
        btnExchange.Interactable = TicketNum >= price;
        exchangeButtonDisableObject.SetActive(TicketNum < price);
        m_picture.Disposable = imgItem.ShowLoaded(KyMasterDataUtility.RewardIconDetail(item.Reward));
        exchangeNumSelectorObject.SetActive(item.Product.IsRepeatable);
        // Whole division rounds down: 1000 tickets at 300 each allow 3. The test for a price of 0
        // keeps it from dividing by zero.
        exchangeableMaxNum = !item.Product.IsRepeatable ? 1 : price == 0 ? 0 : TicketNum / price;
        Choose(1);
    }

    protected override void DestructionStep() => m_picture.Dispose();

    /// <summary>
    /// The number is stored first, because both updates read it from the field.
    /// </summary>
    private void Choose(int times)
    {
        selectNum = times;
        UpdateExchangeNumText();
        SetButtonInteractable();
    }

    private void UpdateExchangeNumText()
    {
        m_times.Text = $"{selectNum}";
        txtExchangeRate.Text = $"{selectNum * item.Product.exchange_rate:N0}";
        txtExchangeNum.Enabled = item.Reward.Type is TYPE_EXP or TYPE_FREE_MEDAL;
        // For energy and medals this is the number times the reward's value, so 3 of 500 read
        // 1,500; for other types the label is hidden.
        txtExchangeNum.Text = txtExchangeNum.Enabled ? $"{selectNum * item.Reward.value:N0}" : "1";
    }

    private void SetButtonInteractable()
    {
        // With a highest number of 3, only up works at 1, both at 2 and only down at 3. With 1 or
        // 0 both stay locked.
        btnUp.Interactable = selectNum < exchangeableMaxNum;
        btnDown.Interactable = selectNum > 1;
    }
}
