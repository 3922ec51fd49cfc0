using Main.Battle.GuildRankingHistory;
using Main.Common;
using Main.Community.UserGuild;
using static Vandrix.KyMasterDataText;

namespace Main.Battle.GuildRanking;

/// <summary>A row of the guilds' ranking: a guild, which leads to its history, or the heading of a grade.</summary>
public sealed class GuildRankingComponent : CustomListViewItem<GuildRankingItem>
{
    public LayoutElement rootLayoutElement = null!, rankingLayoutElement = null!, separatorLayoutElement = null!;
    public Element element = new();
    public Button toGuildRankingHistoryButton = null!;
    public GuildIconComponent guildIcon = null!;
    public SceneObject rankingElementRoot = null!, separatorRoot = null!, isOwnObject = null!;
    public GuildRankingHistoryView guildRankingHistoryView = null!;

    /// <summary>One for each grade, from 1 on.</summary>
    public SceneObject[] separatorRankElements = [], backgroundDecorations = [], rankBackgrounds = [];

    public float RankingHeight => rankingLayoutElement.PreferredHeight;
    public float SeparatorHeight => separatorLayoutElement.PreferredHeight;
    public float Height => Item.IsSeparator ? SeparatorHeight : RankingHeight;

    public override void SetData(GuildRankingItem item)
    {
        Item = item;
        rootLayoutElement.PreferredHeight = Height;
        rankingElementRoot.SetActive(!item.IsSeparator);
        separatorRoot.SetActive(item.IsSeparator);
        toGuildRankingHistoryButton.Interactable = !item.IsSeparator;
        if (item.RankingInfo is not { } guild)
        {
            ShowGrade(separatorRankElements, item.SeparatorRank);
            return;
        }
        element.Apply(item);
        ShowGrade(backgroundDecorations, guild.rankGrade);
        ShowGrade(rankBackgrounds, guild.rankGrade);
        guildIcon.SetData(new GuildIconItem(guild.guildIconId, false, guild.rankGrade, null));
        isOwnObject.SetActive(item.HighlightGuildIds!.Contains(guild.guildId));
    }

    protected override void StartStep() =>
        toGuildRankingHistoryButton.OnClickUniqueAsObservable().Subscribe(_ => ShowHistory(Item.RankingInfo!)).BindTo(this);

    private static void ShowGrade(SceneObject[] looks, int grade)
    {
        for (int i = 0; i < looks.Length; i++) looks[i].SetActive(i + 1 == grade);
    }

    private void ShowHistory(structure.GuildRankingInfo guild)
    {
        if (guild.isCloseGuild)
        {
            OutgameDialogManager.Instance.ShowInfomationDialog(
                GetText(TEXT_ID_MAIN.TX_MAIN_BATTLE_UI_GUILD_RANKING),
                GetText(TEXT_ID_MAIN.TX_MAIN_GUILD_RANKING_DISSOLVE_MESSAGE),
                null,
                GetText(TEXT_ID_MAIN.TX_HOME_COMMON_CLOSE));
            return;
        }
        guildRankingHistoryView.Ready(guild.guildId);
        guildRankingHistoryView.Show();
    }

    /// <summary>The texts of a guild's row.</summary>
    [TemplateRecord]
    public sealed class Element
    {
        public TextLabel ranking = null!, guildName = null!, guildPoint = null!;

        public void Apply(GuildRankingItem item)
        {
            ranking.Text = $"{item.RankingInfo!.ranking}";
            guildName.Text = item.RankingInfo.guildName.ApplyNgword();
            guildPoint.Text = $"{item.RankingInfo.guildPoint:N0}";
        }
    }
}
