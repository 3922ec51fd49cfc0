using System.Reactive.Linq;
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Main.Sns;

/// <summary>Has the server open a time reward, and takes what was in it into the player's data.</summary>
internal static class TimeRewardOpening
{
    /// <param name="money">to cut the wait short</param>
    public static IObservable<ResOpenTimeReward> Request(TimeRewardItem item, int money) => ObservableSocket
        .Request(new ReqOpenTimeReward { index = item.index, useMoney = money, startDate = item.startDate.ToUnixTime() })
        .Do(Store);

    private static void Store(ResOpenTimeReward answer)
    {
        structure.User user = ObservableUserData.User!;
        user.battleExp = answer.totalBattleExp;
        user.exp = answer.totalUserExp;
        (user.moneyCharge, user.moneyFree) = (answer.moneyCharge, answer.moneyFree);
        if (answer.timeReward is { } slot) ObservableUserData.TimeReward.Put(slot);
        if (answer.cardInfo is { } card && ObservableUserData.Card.Put(card) is null)
        {
            ObservableUserData.DeckNewCardIdList.Add(card.cardId);
            KySave.SaveHomeNewCardId(ObservableUserData.DeckNewCardIdList);
        }
        FooterMenu.Instance.SetRedrawFlgViewCard();
    }
}
