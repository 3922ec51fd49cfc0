using Main.Common;
using structure;

namespace Main.Battle.GuildRanking;

/// <summary>Guilds as the server has ordered them, with a heading wherever the grade changes.</summary>
public sealed class GuildRankingList : CustomListViewHeight<GuildRankingComponent, GuildRankingItem>
{
    public SceneObject listNoneObject = null!;

    public void SetRankingData(List<GuildRankingInfo> list, List<int> highlightGuildIds)
    {
        List<GuildRankingItem> items = [];
        int? grade = null;
        foreach (GuildRankingInfo guild in list)
        {
            if (guild.rankGrade != grade) items.Add(GuildRankingItem.CreateAsSeparator(guild.rankGrade, DefaultItem.SeparatorHeight));
            grade = guild.rankGrade;
            items.Add(GuildRankingItem.CreateAsRankingElement(guild, DefaultItem.RankingHeight, highlightGuildIds));
        }
        DataSource.Refill(items);
        listNoneObject.SetActive(list.Count == 0);
    }

    protected override void CreationStep()
    {
        MeasureHeights = false;
        StartUp();
    }
}
