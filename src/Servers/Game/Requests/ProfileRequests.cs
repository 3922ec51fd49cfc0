using Main;
using message;
using packet;
using Servers.Content;
using Servers.Game.Guilds;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>What others see of a player: name, icons, labels and phrases.</summary>
internal static class ProfileRequests
{
    public static ResUser GetUser(Call call, ReqUser request) => new()
    {
        user = request.userId == call.Player.Id
            ? call.Player.OwnUser().With(static user => user.guildList, GuildRecords.OfPlayer(call))
            : Refuse.UnlessThere(call.Accounts.Find(request.userId)).PublicUser()
                .With(static user => user.guildList, GuildRecords.JoinedBy(call, request.userId)),
    };

    /// <summary>What the request leaves empty stays as it is.</summary>
    public static ResUpdateProfile Update(Call call, ReqUpdateProfile request)
    {
        (Account player, Tables tables) = (call.Player, call.Tables);
        User user = player.User, wish = Refuse.UnlessThere(request.user);
        if (wish.name.Length > 0 && wish.name != user.name && !TryRename(call, wish.name, request.useMoney))
            return new ResUpdateProfile { isRequiredMoney = true, nameUpdateDate = player.Renamed };

        Refuse.Unless(wish.iconNo == 0 || OwnIcons(call).Contains(wish.iconNo));
        if (wish.iconNo != 0) user.iconNo = wish.iconNo;
        const int Empty = 0;
        Fill(
            user.favoriteIcon,
            wish.favoriteIcon,
            [Empty, .. OwnIcons(call)],
            (int)tables.Parameter(vdx_Param_All_ID.PROFILE_FAVORITE_ICON_MAX).param1);
        Fill(
            user.favoriteProfileLabel,
            wish.favoriteProfileLabel,
            [Empty, .. OwnLabels(call)],
            (int)tables.Parameter(vdx_Param_All_ID.PROFILE_FAVORITE_LABEL_MAX).param1);
        Fill(user.phrase, wish.phrase, [.. user.phrase, .. OwnPhrases(call)], KyMasterDataUtility.PHRASE_LIST_LENGTH);
        return new ResUpdateProfile { user = player.OwnUser(), nameUpdateDate = player.Renamed, moneyCharge = user.moneyCharge };
    }

    public static ResGetIcon GetIcons(Call call, ReqGetIcon request) =>
        new ResGetIcon().With(static answer => answer.iconIdList, OwnIcons(call));

    public static ResGetFavoriteIcon GetFavoriteIcons(Call call, ReqGetFavoriteIcon request) =>
        new ResGetFavoriteIcon().With(static answer => answer.favoriteIcon, call.Player.User.favoriteIcon);

    public static ResGetProfileLabel GetLabels(Call call, ReqGetProfileLabel request) =>
        new ResGetProfileLabel().With(static answer => answer.profileLabel, OwnLabels(call));

    public static ResGetFavoriteProfileLabel GetFavoriteLabels(Call call, ReqGetFavoriteProfileLabel request) =>
        new ResGetFavoriteProfileLabel().With(static answer => answer.favoriteProfileLabel, call.Player.User.favoriteProfileLabel);

    public static ResGetPhrase GetPhrases(Call call, ReqGetPhrase request) =>
        new ResGetPhrase().With(static answer => answer.phraseIdList, OwnPhrases(call));

    public static ResGetPhraseList GetPhraseSlots(Call call, ReqGetPhraseList request) =>
        new ResGetPhraseList().With(static answer => answer.phraseIdList, call.Player.User.phrase);

    /// <summary>By the rules that the client's own fields keep to.</summary>
    public static void CheckName(Tables tables, string name)
    {
        int limit = (int)tables.Parameter(vdx_Param_All_ID.PROFILE_TEXT_LIMIT).param1;
        Refuse.Unless(
            (limit < 1 || name.Length <= limit) && !name.Any(static c => char.IsControl(c) || MainUtility.IsInvalidChar(c, true)),
            Result.ERROR_INVALID_NAME);
        Refuse.Unless(tables.BannedWords.CheckWord(ref name), Result.ERROR_INVALID_NAME);
    }

    private static IEnumerable<int> OwnIcons(Call call) => Starter.Icons(call.Tables).Union(call.Player.Icons.All());
    private static IEnumerable<int> OwnPhrases(Call call) => Starter.Phrases(call.Tables).Union(call.Player.Phrases.All());
    private static IEnumerable<int> OwnLabels(Call call) => Starter.Labels(call.Tables).Union(call.Player.Labels.All());

    /// <returns>false: the last change is so recent that this one costs money, and the player has not agreed to that</returns>
    private static bool TryRename(Call call, string name, bool mayPay)
    {
        Account player = call.Player;
        CheckName(call.Tables, name);
        KyMasterDataAllRecord terms = call.Tables.Parameter(vdx_Param_All_ID.CHANGE_PROFILE_PARAM);
        (int price, TimeSpan rest) = ((int)terms.param1, TimeSpan.FromHours(terms.param2));
        if (player.Renamed > 0 && call.Now < player.Renamed + rest.TotalSeconds)
        {
            if (!mayPay) return false;
            call.TreasuryOf(player, "new name").TakePaidMoney(price);
        }
        (player.User.name, player.Renamed) = (name, call.Now);
        call.Store.PlayerNames.Put(player.Id, name);
        return true;
    }

    private static void Fill(List<int> slots, List<int> wish, HashSet<int> allowed, int most)
    {
        if (wish.Count == 0) return;
        Refuse.Unless(wish.Count <= most && allowed.IsSupersetOf(wish));
        slots.Clear();
        slots.AddRange(wish);
    }
}
