using Main.Battle.GuildPersonalRanking;
using Main.Battle.GuildRanking;
using Main.Common;

namespace Main.Battle.GuildRankingHistory;

/// <summary>A season of a guild. It leads to what the members have done in it.</summary>
public sealed class GuildRankingHistoryComponent : CustomListViewItem<GuildRankingHistoryItem>
{
    public GuildSeasonResult m_result = null!;
    public Button toGuildPersonalRankingButton = null!;
    public GuildPersonalRankingView guildPersonalRankingView = null!;

    public override void SetData(GuildRankingHistoryItem item)
    {
        Item = item;
        m_result.Show(item.HistoryInfo);
    }

    protected override void StartStep() => toGuildPersonalRankingButton.OnClickUniqueAsObservable().Subscribe(_ =>
    {
        guildPersonalRankingView.Ready(Item.GuildId, Item.HistoryInfo.seasonId);
        guildPersonalRankingView.Show();
    }).BindTo(this);
}
