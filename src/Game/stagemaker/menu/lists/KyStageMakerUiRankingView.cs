using System.Reactive.Disposables;
using Main.Account;
using Main.Battle.Ranking;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using static message.ReqGetStageRanking.StageRankingType;

namespace Vandrix;

/// <summary>The published stages that players like best, and how the player's own ones do.</summary>
public sealed class KyStageMakerUiRankingView : MainContentView
{
    private const int Top = 0, Individual = 1;

    public KyStageMakerUiRankingList rankingList = null!;

    /// <summary>For all stages, and for the player's own.</summary>
    public TabButton[] btnTab = [];

    private readonly SerialDisposable m_request = new();
    private int currentButton = Top;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            KyStageMakerSavedStageListCache.GetStageList(true).AsUnit(),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.STAGEMAKER))
        .ThenShow(ChangeRankingList);

    public override void BeforeDisplayOnBack(MainContentView? preview) => rankingList.UpdateItems();

    /// <summary>The next display begins without old rows.</summary>
    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        m_request.Disposable = null;
        rankingList.SetData([]);
        return base.OnBackButton(preview);
    }

    /// <summary>The player has deleted the stage.</summary>
    public void syncStageDelete(int stageId) => rankingList.syncStageDelete(stageId);

    /// <summary>Asks for the ranking of the chosen tab.</summary>
    public void ChangeRankingList()
    {
        if (currentButton == Top) showRankingTop();
        else if (currentButton == Individual) showRankingIndividual();
        if (rankingList.DataSource.Count > 0) rankingList.ScrollTo(0);
    }

    public void SetRankingData(List<common.StageRankingInfo> list)
    {
        rankingList.SetData(list.ConvertAll(
            stage => new KyStageMakerUiRankingItem(stage, ObservableUserData.User.IsMyself(stage.userId), _ => ChangeRankingList())));
        SetButtonState();
    }

    protected override void StartStep()
    {
        base.StartStep();
        foreach ((int index, TabButton tab) in btnTab.Index())
            tab.button.Click.Add(() =>
            {
                currentButton = index;
                ChangeRankingList();
            });
    }

    protected override void DestructionStep()
    {
        m_request.Dispose();
        base.DestructionStep();
    }

    private void showRankingTop() => Ask(STAGE_RANKING_TOP);
    private void showRankingIndividual() => Ask(STAGE_RANKING_INDIVIDUAL);

    /// <summary>Only the last tab's answer counts.</summary>
    private void Ask(ReqGetStageRanking.StageRankingType type) =>
        m_request.Disposable = ObservableSocket.Request(new ReqGetStageRanking { stageRankingType = type })
            .Subscribe(answer => SetRankingData(answer.stageRankingInfoList), static _ => { });

    private void SetButtonState()
    {
        foreach ((int index, TabButton tab) in btnTab.Index())
        {
            tab.button.Interactable = index != currentButton;
            tab.selected.SetActive(index == currentButton);
        }
    }
}
