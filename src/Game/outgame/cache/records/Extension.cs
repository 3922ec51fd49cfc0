/*
 * Merges a granted reward into the caches of ObservableUserData: UpdateCache swaps the user
 * record, then PutAll puts the received records into the cache of their kind.
 */
using Main.CacheData;

namespace Vandrix;

/// <summary>Takes what an answer has granted into the player's data.</summary>
public static class Extension
{
    public static void UpdateCache(this structure.RewardOverwrite? self)
    {
        if (self is null) return;
        if (ObservableUserData.User is { } before && self.user is { } after)
        {
            // Needs the old guild list, so it runs before User is overwritten. If either user
            // record is missing, only the lists below are merged.
            ObservableUserData.Replace(after.guildList, before.guildList);
            ObservableUserData.User = after;
        }
        PutAll(ObservableUserData.Card, self.cardInfo);
        PutAll(ObservableUserData.Hero, self.heroInfo);
        PutAll(ObservableUserData.Icon, self.iconIdList);
        PutAll(ObservableUserData.ProfileLabel, self.profileLabelIdList);
        PutAll(ObservableUserData.Phrase, self.phraseIdList);
        PutAll(ObservableUserData.TimeReward, self.timeReward);
        PutAll(ObservableUserData.Ticket, self.heroGachaTicketInfo);
        PutAll(ObservableUserData.UserMedalInfos, self.userMedalInfo);
    }

    /// <summary>
    /// Removes nothing, so an empty list leaves its cache as it was.
    /// </summary>
    private static void PutAll<V>(CacheData<int, V> cache, List<V> records)
    {
        foreach (V record in records) cache.Put(record);
    }
}
