using Main.Community.UserGuild;

namespace Main.Battle.GuildRanking;

/// <summary>Shows how a guild has done in one season.</summary>
public sealed class GuildSeasonResult : Component
{
    public GuildIconComponent guildIcon = null!;
    public TextLabel seasonTitle = null!, guildPoint = null!;
    public SceneObject inSeasonObject = null!, m_ended = null!;
    public RankElement[] rankElements = [];

    public void Show(structure.GuildRankingHistoryInfo result)
    {
        KyMasterDataSeasonRecord? season = KyMasterDataSeason.GetRecordById(result.seasonId);
        bool isRunning = season is not null && season.IsInSeason(KyMasterDataSeason.GetCurrentSeason());
        seasonTitle.Text = season?.Title() ?? "";
        guildPoint.Text = result.point < 1 ? "-" : $"{result.point:N0}";
        inSeasonObject.SetActive(isRunning);
        m_ended.SetActive(!isRunning);
        guildIcon.SetData(new GuildIconItem(result.iconId, false, result.rankGrade, null));
        RankElement.Show(rankElements, result.rankGrade, result.ranking);
    }
}
