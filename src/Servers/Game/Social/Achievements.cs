using message;
using structure;
using Vandrix;

namespace Servers.Game.Social;

/// <summary>
/// What players hear about those whom they follow: a rarest card, one that has broken its limit, a higher rank than ever.
/// </summary>
internal static class Achievements
{
    private const int Shown = 10, DaysShown = 3, SecondsOfDay = 24 * 60 * 60;

    public static void NoteNewCard(Call call, KyMasterDataCardRecord card, CardInfo owned)
    {
        if (card.star_max == KyMasterDataCard.RARITY_UR) Note(call, call.Player.Id, OfCard(call, FriendInformation.Type.CardGet, owned));
    }

    public static void NoteStrongerCard(Call call, CardInfo card) =>
        Note(call, call.Player.Id, OfCard(call, FriendInformation.Type.CardReinforce, card));

    public static void NoteRank(Call call, int player, BattleRank before, BattleRank after) => Note(
        call,
        player,
        new FriendInformation { type = FriendInformation.Type.BattleRankUp, battleRankBefore = before, battleRankAfter = after });

    public static void AddNews(Call call, ResGetHighlight answer)
    {
        foreach ((int friend, FriendInformation news) in call.Store.FriendNews.For(call.Player.Id, call.Now - (DaysShown * SecondsOfDay), Shown))
        {
            if (call.Accounts.Find(friend) is not { } account) continue;
            news.user = account.PublicUser();
            answer.friendInformation.Add(news);
        }
    }

    private static FriendInformation OfCard(Call call, FriendInformation.Type type, CardInfo card) =>
        new() { type = type, cardId = card.cardId, cardLevel = call.Tables.LevelOf(card) };

    private static void Note(Call call, int player, FriendInformation news)
    {
        news.date = call.Now;
        call.Store.FriendNews.Put(player, news);
    }
}
