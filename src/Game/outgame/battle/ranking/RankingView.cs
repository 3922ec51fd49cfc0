using Main.Sns;
using Main.Windows;
using Network.WebSocket;

namespace Main.Battle.Ranking;

/// <summary>The present season's ranking by battle points, and the ways to tell others of the own place.</summary>
public sealed class RankingView : PlayerRankingScreen<RankingComponent, RankingItem>
{
    public Button btnTimeLine = null!, btnSNS = null!;

    /// <summary>Which season it is, and how it stands.</summary>
    public TextLabel m_season = null!, m_phase = null!;
    private int currentOwnRanking;

    public void GetRankingInfo()
    {
        if (KyMasterDataSeason.GetCurrentSeason()?.season.id is not { } season)
        {
            SetRankingData([]);
            return;
        }
        AskOwnPlace(season, own =>
        {
            currentOwnRanking = own.ranking;
            ShowSharing();
            if (currentButton == TopTab) showRankingTop100(season);
            else if (currentButton == OwnTab) ShowAround(season, own);
            else showRankingFollow(season);
        });
    }

    /// <summary>Empty for a player without a place.</summary>
    public string GetTweetInit()
    {
        if (KyMasterDataSeason.GetCurrentSeason() is not { } season || currentOwnRanking == 0) return "";
        bool isFinal = season.state == KyMasterDataSeason.State.RANKED;
        string text = KyMasterDataText.GetText(isFinal ? TEXT_ID_MAIN.TX_RANKING_OFF_SEASON : TEXT_ID_MAIN.TX_RANKING_ON_SEASON);
        return string.Format(text, currentOwnRanking);
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnTimeLine.OnClickUniqueAsObservable().Subscribe(_ => PostPlace()).BindTo(this);
        btnSNS.OnClickUniqueAsObservable().Subscribe(_ => ShareSheet.Share(GetTweetInit())).BindTo(this);
    }

    protected override void Prepare()
    {
        base.Prepare();
        ShowSharing();
        KyMasterDataSeason.SeasonInfo? present = KyMasterDataSeason.GetCurrentSeason();
        m_season.Text = present?.season.Title() ?? "";
        m_phase.Text = present is null ? "" : PhaseOf(present);
    }

    protected override void LoadTab() => GetRankingInfo();

    private static string PhaseOf(KyMasterDataSeason.SeasonInfo present)
    {
        string text = KyMasterDataText.GetText(present.state switch
        {
            KyMasterDataSeason.State.OPEN => TEXT_ID_SEASON.TX_SEASON_PHASE_OPEN,
            KyMasterDataSeason.State.OPEN_BOOST => TEXT_ID_SEASON.TX_SEASON_PHASE_BOOST,
            KyMasterDataSeason.State.TOTALING => TEXT_ID_SEASON.TX_SEASON_PHASE_TOTALING,
            _ => TEXT_ID_SEASON.TX_SEASON_PHASE_RANKED,
        });
        return string.Format(text, Math.Ceiling((new DateTime(present.season.end00) - ServerDateTime.Now()).TotalDays));
    }

    private void ShowSharing() => btnTimeLine.Interactable = btnSNS.Interactable = GetTweetInit().Length > 0;

    private void PostPlace() => WindowsManager.Instance.Show<InviteBattleRoom, InviteBattleRoom.Item>(
        new InviteBattleRoom.Item { TweetType = ETweetType.Tweet, Message = GetTweetInit(), ArenaId = 0 });
}
