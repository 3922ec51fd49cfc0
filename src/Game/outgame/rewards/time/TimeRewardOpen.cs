/*
 * Shows the time left and the price of skipping it, both renewed once a second by MakeWaiting.
 * OpenNow compares the player's money with that price and either sends the request or calls
 * OfferShop. On success the answer goes to the caller before the window closes.
 */
using System.Reactive.Disposables;
using Main.CacheData;
using Main.Common;
using Main.Sns;
using message;
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Offers to open a time reward before its time, for money. The result is what was in it.</summary>
public sealed class TimeRewardOpen : BaseWindowCallback<TimeRewardItem, ResOpenTimeReward>
{
    public Button btnOpen = null!;
    public Image imgIcon = null!;
    public TextLabel txtCountDown = null!, txtCost = null!;

    private readonly SerialDisposable m_iconLoad = new();
    /// <summary>
    /// currentCost is the price last shown, and the same number is checked and sent, so the player
    /// pays what the label says.
    /// </summary>
    private int currentCost, m_shownSecond;

    public void MakeWaiting()
    {
        TimeSpan left = item.openDate - ServerDateTime.Now();
        if (left < TimeSpan.Zero) left = TimeSpan.Zero;
        txtCountDown.Text = TimeRewardComponent.CountDownText(left);
        // The cast drops fractions: 90.7 seconds are priced as 90.
        currentCost = KyMasterDataAll.GetTimeRewardCost((int)left.TotalSeconds);
        txtCost.Text = $"{currentCost} {GetText(TX_MAIN_BM_MARK)}";
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnOpen.OnClickUnique(_ => OpenNow()).BindTo(this);
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(TimeRewardItem item)
    {
        // Assigning to the SerialDisposable ends the load of the item before.
        m_iconLoad.Disposable = imgIcon.ShowLoaded(item.imagePath);
        // Reads the field item, not the parameter, so the field has to be set before BeforeOpen
        // runs.
        MakeWaiting();
    }

    protected override void FrameStep()
    {
        int second = ServerDateTime.Now().Second;
        // FrameStep may run before the first opening, when there is no item yet.
        if (item is null || second == m_shownSecond) return;
        m_shownSecond = second;
        MakeWaiting();
    }

    protected override void DestructionStep() => m_iconLoad.Dispose();

    private void OpenNow()
    {
        if (ObservableUserData.User.Money(chargedOnly: false) < currentCost)
        {
            OfferShop();
            return;
        }
        TimeRewardOpening.Request(item, currentCost).HoldTaps().Subscribe(answer =>
        {
            DoSubmitDelegate(answer);
            Close();
        }, static error => UnknownOutcome.BeginAnew(error)).BindTo(this);
    }

    /// <summary>
    /// Without a shop screen there is only a notice and this window stays. Otherwise a yes shows
    /// the shop and closes this window, with no answer submitted here.
    /// </summary>
    private void OfferShop()
    {
        OutgameDialogManager dialogs = OutgameDialogManager.Instance;
        MainContentView? shop = MainControl.Instance.viewShop;
        if (shop == null)
        {
            dialogs.ShowInfomationDialog(GetText(TX_HOME_COMMON_INFO), GetText(TX_TIME_REWARD_TOO_FEW_GEMS), null, null);
            return;
        }
        dialogs.ShowConfirmDialog(GetText(TX_HOME_COMMON_CONFIRM), GetText(TX_TIME_REWARD_MSG_01), () =>
        {
            shop.Show();
            Close();
        }, GetText(TX_COMPE_CREATE_TO_SHOP), GetText(TX_MAIN_COMMON_WINDOW_CLOSE));
    }
}
