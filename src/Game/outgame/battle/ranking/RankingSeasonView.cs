using common;
using Main.Battle.Ranking;

namespace Main.Battle.RankingSeason;

/// <summary>The ranking by the points of all seasons, or of the last 3, 6 or 12.</summary>
public sealed class RankingSeasonView : PlayerRankingScreen<RankingSeasonComponent, RankingSeasonItem>
{
    /// <summary>In the order of their <see cref="RankingParamType"/>.</summary>
    private static readonly TEXT_ID_MAIN[] s_spans =
    [
        TEXT_ID_MAIN.TX_MAIN_RANKING_SEASON_ALL,
        TEXT_ID_MAIN.TX_MAIN_RANKING_SEASON_LAST3,
        TEXT_ID_MAIN.TX_MAIN_RANKING_SEASON_LAST6,
        TEXT_ID_MAIN.TX_MAIN_RANKING_SEASON_LAST12,
    ];

    public DropDown dropDownRankingParamType = null!;
    private RankingParamType currentRankingParamType = RankingParamType.RANKING_PARAM_TYPE_SEASON_ALL;

    /// <summary>The one whose points are listed.</summary>
    private RankingParamType m_shownSpan = RankingParamType.RANKING_PARAM_TYPE_SEASON_ALL;

    protected override RankingParamType Span => currentRankingParamType;

    public void ChangeRankingList()
    {
        if (KyMasterDataSeason.GetCurrentSeason()?.season.id is not { } season) SetRankingData([]);
        else if (currentButton == OwnTab) showRankingMyself(season);
        else if (currentButton == TopTab) showRankingTop100(season);
        else showRankingFollow(season);
    }

    protected override void StartStep()
    {
        base.StartStep();
        dropDownRankingParamType.ValueChanged.Add(option =>
        {
            currentRankingParamType = RankingParamType.RANKING_PARAM_TYPE_SEASON_ALL + option;
            ChangeRankingList();
        });
    }

    protected override void Prepare()
    {
        initDropDownPreviousTotalBP();
        base.Prepare();
    }

    protected override void OnTabChosen()
    {
        ChangeRankingList();
        SetButtonState();
    }

    protected override void KeepChoice()
    {
        base.KeepChoice();
        m_shownSpan = currentRankingParamType;
    }

    protected override void ReturnToKeptChoice()
    {
        base.ReturnToKeptChoice();
        currentRankingParamType = m_shownSpan;
        dropDownRankingParamType.SetSilently(m_shownSpan - RankingParamType.RANKING_PARAM_TYPE_SEASON_ALL);
    }

    protected override void LoadTab() => ChangeRankingList();

    private void showRankingMyself(int seasonId) => AskOwnPlace(seasonId, own => ShowAround(seasonId, own));

    private void initDropDownPreviousTotalBP()
    {
        if (dropDownRankingParamType.Options.Count > 0) return;
        foreach (TEXT_ID_MAIN span in s_spans) dropDownRankingParamType.Options.Add((KyMasterDataText.GetText(span), null));
        dropDownRankingParamType.Value = 0;
        dropDownRankingParamType.RefreshShownValue();
    }
}
