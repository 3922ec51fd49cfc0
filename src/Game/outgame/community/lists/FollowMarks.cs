using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Main.Community;

/// <summary>What the player's follows mean for a row or a card.</summary>
internal static class FollowMarks
{
    /// <summary>Both follow each other.</summary>
    public static bool IsMutual(int userId) => ObservableUserData.IsFollow(userId) && ObservableUserData.IsFollower(userId);

    /// <summary>Tells the server, and notes the answer with the player's follows.</summary>
    public static IObservable<Unit> ChangeFavorite(int userId, bool isFavorite) =>
        ObservableSocket.Request(new ReqChangeFavoriteFollow { userId = userId, favoriteFlg = isFavorite }).HoldTaps().Select(_ =>
        {
            if (ObservableUserData.Follow.Get(userId) is { } followed) followed.favoriteFlg = isFavorite;
            return Unit.Default;
        });
}
