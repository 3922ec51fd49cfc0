using Main.Common;
using structure;
using static Main.Battle.GuildPersonalRanking.GuildPersonalRankingItem;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.GuildPersonalRanking;

/// <summary>The members whose points count for a guild, under the rates at which they count.</summary>
public sealed class GuildPersonalRankingList : CustomListViewHeight<GuildPersonalRankingComponent, GuildPersonalRankingItem>
{
    public SceneObject listNoneObject = null!;
    public TextLabel listNoneText = null!;

    public void SetRankingData(bool isCurrentSeason, List<GuildPersonalRankingInfo> list, bool isHideMember)
    {
        List<GuildPersonalRankingItem> items = [];
        int listed = 0;
        foreach (ScoreTable band in ScoreTable.CreateFromSeasonGuildScore())
        {
            if (listed >= list.Count) break;
            string rate = string.Format(KyMasterDataText.GetText(TX_MAIN_GUILD_PERSONAL_RANKING_SEPARATOR), band.PointRate);
            items.Add(listed == 0
                ? CreateAsFirstSeparator(DefaultItem.FirstSeparatorHeight, rate)
                : CreateAsMiddleSeparator(DefaultItem.MiddleSeparatorHeight, rate));
            foreach (GuildPersonalRankingInfo member in list.Skip(listed).Take(band.TargetRange))
                items.Add(CreateAsRankingElement(member, isCurrentSeason, DefaultItem.RankingHeight));
            listed += band.TargetRange;
        }
        DataSource.Refill(items);
        ScrollTo(0);
        listNoneObject.SetActive(list.Count == 0);
        listNoneText.Text =
            KyMasterDataText.GetText(isHideMember ? TX_GUILD_TOP_MEMBER_NOT_PUBLISH : TX_MAIN_NOT_ENTRY_GUILD_PERSONAL_RANKING);
    }

    protected override void CreationStep()
    {
        MeasureHeights = false;
        StartUp();
    }

    /// <summary>So many places count at this rate.</summary>
    public sealed record ScoreTable(int TargetRange, float PointRate)
    {
        public static List<ScoreTable> CreateFromSeasonGuildScore() =>
            KyMasterDataSeasonGuildScore.GetAll().ConvertAll(static row => new ScoreTable(row.rank_end - row.rank_start + 1, row.rate));
    }
}
