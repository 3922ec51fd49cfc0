using System.Globalization;
using System.Reactive.Linq;
using Main.Battle.GuildRanking;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.GuildPersonalRanking;

/// <summary>A guild's result in one season, and what each member has brought in.</summary>
public sealed class GuildPersonalRankingView : MainContentView
{
    public GuildPersonalRankingList rankingList = null!;
    public GuildSeasonResult m_result = null!;
    public SceneObject lastUpdateHeader = null!;
    public TextLabel lastUpdate = null!;
    [NotInTemplate] public int guildId = -1, seasonId = -1;

    public void Ready(int guildId, int seasonId) => (this.guildId, this.seasonId) = (guildId, seasonId);

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataSeason>(),
            Load<KyMasterDataSeasonGuildScore>(),
            Load<KyMasterDataExItemIcon>(),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableUserData.GetGuildList())
        .SelectMany(_ => RequestGetGuildPersonalRankingList())
        .ThenShow(ApplyResponse);

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        rankingList.DataSource.Refill([]);
        Ready(-1, -1);
        return base.OnBackButton(preview);
    }

    public IObservable<ResGetGuildPersonalRankingList> RequestGetGuildPersonalRankingList() => ObservableSocket.Request(
        new ReqGetGuildPersonalRankingList { guildId = guildId, userId = ObservableUserData.User!.userId, seasonId = seasonId });

    public void ApplyResponse(ResGetGuildPersonalRankingList response)
    {
        m_result.Show(new structure.GuildRankingHistoryInfo
        {
            seasonId = seasonId,
            iconId = response.guildIconId,
            rankGrade = response.guildRankGrade,
            ranking = response.guildRanking,
            point = response.guildPoint,
        });
        KyMasterDataSeason.SeasonInfo? present = KyMasterDataSeason.GetCurrentSeason();
        bool isCurrentSeason = present?.season.id == seasonId;
        rankingList.SetRankingData(isCurrentSeason, response.guildPersonalRankingInfos, response.isHideMember);
        lastUpdate.SceneObject.SetActive(isCurrentSeason);
        if (present is { IsOpen: true }) SetLastUpdate(ServerDateTime.FromUnixTime(response.lastAggregateDate));
        else SetLastUpdateAsRanked();
    }

    private void SetLastUpdate(DateTime dateTime)
    {
        lastUpdateHeader.SetActive(true);
        string pattern = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_GUILD_PERSONAL_RANKING_LAST_UPDATE_DATETIME);
        lastUpdate.Text = dateTime.ToString(pattern, CultureInfo.InvariantCulture);
    }

    private void SetLastUpdateAsRanked()
    {
        lastUpdateHeader.SetActive(false);
        lastUpdate.Text = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_GUILD_PERSONAL_RANKING_RANKED);
    }
}
