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

    /// <summary>Asks for the player's deck, and opens the card if there is one.</summary>
    /// <param name="card">gets the player and the deck here</param>
    /// <param name="submitted">called when following has begun or ended</param>
    public static IDisposable Open(ReqGetFriendDeck request, bool isFollow, FollowWindow.OpenContext card, Action? submitted = null) =>
        ObservableSocket.Request(request).Subscribe(answer =>
        {
            if (answer.deckList is not [{ deckInfo: { } deck } friend, ..]) return;
            card.type = isFollow ? RemoveFollow : Follow;
            card.user2 = friend.profile;
            card.cardInfoList = [deck.card1!, deck.card2!, deck.card3!, deck.card4!];
            card.isFollowingAndFavorite = friend.isFollowFavorite;
            WindowsManager.Instance.Show<FollowWindow, FollowWindow.OpenContext, structure.Profile>(card, _ => submitted?.Invoke());
        }, static _ => { });

    /// <summary>With the player's latest state, as the rankings want it.</summary>
    public static IDisposable OpenLatest(int userId, bool isFollow, Action? submitted = null) => Open(
        new ReqGetFriendDeck { followUserId = { userId }, currentFlg = true },
        isFollow,
        new FollowWindow.OpenContext { isForciblyGetLatestInfo = true },
        submitted);
}
