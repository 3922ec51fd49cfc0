using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Windows;
using message;
using Network.WebSocket;
using static Main.Windows.FollowWindow.OpenContext.Type;

namespace Main.Community;

/// <summary>The way from a row that names a player to that player's card.</summary>
internal static class UserCard
{
    /// <summary>Not the player's own, and none in a scene without the window.</summary>
    public static bool CanOpen(int userId) =>
        userId != 0 && !ObservableUserData.User.IsMyself(userId) && WindowsManager.Instance.Get<FollowWindow>() != null;

    /// <summary>Asks for the player and the deck, and puts them into the card's context. No value when the server knows neither.</summary>
    /// <param name="isLatest">not as the server has it at hand</param>
    public static IObservable<Unit> Ask(int userId, bool isLatest, FollowWindow.OpenContext card) =>
        Ask(new ReqGetFriendDeck { followUserId = { userId }, currentFlg = isLatest }, card);

    public static IObservable<Unit> Ask(ReqGetFriendDeck request, FollowWindow.OpenContext card) => ObservableSocket.Request(request)
        .HoldTaps()
        .Select(answer => answer.deckList.Find(friend => request.followUserId.Contains(friend.profile?.userId ?? 0)))
        .Where(static friend => friend is { deckInfo: not null })
        .Select(friend =>
        {
            structure.BattleDeckInfo deck = friend!.deckInfo!;
            card.user2 = friend.profile;
            card.cardInfoList = [deck.card1!, deck.card2!, deck.card3!, deck.card4!];
            card.isFollowingAndFavorite = friend.isFollowFavorite;
            return Unit.Default;
        });

    /// <param name="submitted">gets the player, as the server knows them after the card's main action</param>
    /// <param name="closed">called when the card has gone</param>
    public static void Show(FollowWindow.OpenContext card, Action<structure.Profile> submitted, Action? closed = null) =>
        WindowsManager.Instance.Show<FollowWindow, FollowWindow.OpenContext, structure.Profile>(card, submitted, closed);

    /// <summary>Asks for the player's deck, and opens the card if there is one.</summary>
    /// <param name="card">gets the player and the deck here</param>
    /// <param name="submitted">called when following has begun or ended</param>
    public static IDisposable Open(ReqGetFriendDeck request, bool isFollow, FollowWindow.OpenContext card, Action? submitted = null)
    {
        card.type = isFollow ? RemoveFollow : Follow;
        return Ask(request, card).Subscribe(_ => Show(card, _ => submitted?.Invoke()), static _ => { });
    }

    /// <summary>With the player's latest state, as the rankings want it.</summary>
    public static IDisposable OpenLatest(int userId, bool isFollow, Action? submitted = null) => Open(
        new ReqGetFriendDeck { followUserId = { userId }, currentFlg = true },
        isFollow,
        new FollowWindow.OpenContext { isForciblyGetLatestInfo = true },
        submitted);
}
