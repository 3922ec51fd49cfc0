using Main.Common;
using structure;

namespace Main.Battle.GuildRankingHistory;

/// <summary>A guild's result in one season.</summary>
public sealed record GuildRankingHistoryItem(int GuildId, GuildRankingHistoryInfo HistoryInfo);

/// <summary>A guild's seasons.</summary>
public sealed class GuildRankingHistoryList : CustomListView<GuildRankingHistoryComponent, GuildRankingHistoryItem>
{
    public SceneObject listNoneObject = null!;

    public void SetRankingData(int guildId, List<GuildRankingHistoryInfo> infos)
    {
        DataSource.Refill(infos.Select(info => new GuildRankingHistoryItem(guildId, info)));
        listNoneObject.SetActive(infos.Count == 0);
    }
}
