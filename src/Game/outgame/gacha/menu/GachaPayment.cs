using Main.CacheData;
using Network.WebSocket;
using packet;
using static Vandrix.MASTER_GACHA_ID;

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
    /// Some refusals the player has read by now. Who lacks what the game shows has spent it in another window of the game: the home
    /// begins anew.
    /// </summary>
    public static void TellFailure(Exception error)
    {
        if (UnknownOutcome.BeginAnew(error) || error is not ResultException refusal) return;
        bool isSpent = refusal.Result() is Result.ERROR_MONEY_INSUFFICIENT or Result.ERROR_SEASON_SHOP_TICKET_SHORTAGE;
        OutgameDialogManager.Instance.ShowInfomationDialog(error, isSpent ? UnknownOutcome.LoadHome : null);
    }
}
