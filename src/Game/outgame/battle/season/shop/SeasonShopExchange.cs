using System.Reactive.Linq;
using Main.Abatar;
using Main.Common;
using message;
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.SeasonShop;

/// <summary>The course of an exchange: the question, the request, and the word that it is done.</summary>
internal static class SeasonShopExchange
{
    /// <param name="goods">what the question names</param>
    /// <param name="leave">called when the player has read that it is done</param>
    public static void Ask(
        Component asker, ReqExchangeSeasonShopProduct request, string goods, Action<ResExchangeSeasonShopProduct> book, Action leave) =>
        OutgameDialogManager.Instance.ShowConfirmDialog(
            GetText(TX_HOME_COMMON_CONFIRM),
            string.Format(GetText(TX_SEASONSHOP_EXCHANGE_CONFIRM), goods).TrimEnd(),
            () => Send(request, book, leave).BindTo(asker),
            GetText(TX_HOME_COMMON_OK),
            GetText(TX_HOME_COMMON_CANCEL));

    private static IDisposable Send(ReqExchangeSeasonShopProduct request, Action<ResExchangeSeasonShopProduct> book, Action leave)
    {
        OutgameDialogManager dialogs = OutgameDialogManager.Instance;
        BlockInput input = MainContentViewManager.Instance.BlockInput;
        input.SetBlock(true);
        return ObservableSocket.Request(request).Finally(() => input.SetBlock(false)).Subscribe(answer =>
        {
            book(answer);
            dialogs.ShowInfomationDialog(GetText(TX_HOME_COMMON_COMPLETION), GetText(TX_SEASONSHOP_EXCHANGE_COMPLETE), leave, null);
        }, GachaPayment.TellFailure);
    }
}
