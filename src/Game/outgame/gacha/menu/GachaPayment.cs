using Main.CacheData;
using Main.Common;
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.MASTER_GACHA_ID;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Abatar;

/// <summary>What the lists and screens of draws share about paying.</summary>
internal static class GachaPayment
{
    public static int Tickets(int ticketId) => ObservableUserData.Ticket.Get(ticketId)?.count ?? 0;

    /// <param name="ticketId">counts where the currency is tickets</param>
    public static bool CanPay(int currency, int price, int ticketId) => (MASTER_GACHA_ID)currency switch
    {
        GACHA_MB_NORMAL => ObservableUserData.User.Money(chargedOnly: false) >= price,
        GACHA_MB_PAID => ObservableUserData.User.Money(chargedOnly: true) >= price,
        GACHA_MB_HEROTICKET or GACHA_MB_CARDTICKET => Tickets(ticketId) >= price,
        GACHA_MB_FREE => true,
        _ => false,
    };

    /// <summary>
    /// Tells why the server has refused. Without its word the payment may have been taken: then the home begins anew with what the
    /// server has, before anything else can be paid.
    /// </summary>
    public static void TellFailure(Exception error)
    {
        OutgameDialogManager dialogs = OutgameDialogManager.Instance;
        if (error is ResultException)
        {
            dialogs.ShowInfomationDialog(error, null);
            return;
        }
        MainContentViewManager.Instance.SetBlocking(true);
        dialogs.ShowConfirmDialog2AsObservable(GetText(TX_HOME_COMMON_INFO), GetText(TX_GACHA_OUTCOME_UNKNOWN), null).Subscribe(static _ =>
        {
            ObservableUserData.Clear();
            KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
        });
    }
}
