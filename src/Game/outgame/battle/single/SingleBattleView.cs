/*
 * Builds a hero's four by four board, reports newly cleared challenges to the server and starts
 * the show for them. SetData makes the cells from cached states and returns those in state CLEAR,
 * which are won but not yet reported. Report sends them, fills the three lists for the show and
 * sets the cached states to COMPLETE. OnArrived starts the show if challengeNoFlash holds
 * anything.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;
using State = structure.SingleChallenge.State;

namespace Main.Battle.Single;

/// <summary>A hero's board of sixteen challenges. It reports what was cleared since the last visit, and celebrates it.</summary>
public sealed partial class SingleBattleView : MainContentView
{
    public ChallengePanelList panel = null!;
    public TextLabel m_heroName = null!;

    /// <summary>
    /// Report fills these lists and the end of the show empties them, so between the two they
    /// describe one visit's news.
    /// </summary>
    private readonly List<int> challengeNoBingo = [], challengeNoFlash = [], lineNoFlash = [];
    private int singleHeroId;

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        HideLights();
        return SingleMenuView.LoadBoards(Load<KyMasterDataReward>(), Load<KyMasterDataExItemIcon>(), Load<KyMasterDataTicket>())
            .SelectMany(_ => Report(SetData(MainViewArgs.Instance.SingleHeroId)))
            .ThenShow(static _ => { });
    }

    /// <returns>the challenges that are cleared and not yet reported</returns>
    public List<int> SetData(int singleHeroId)
    {
        this.singleHeroId = singleHeroId;
        m_heroName.Text = KyMasterDataHero.GetById(singleHeroId)?.Name ?? "";
        List<ChallengePanelItem> cells = panel.DataSource;
        cells.Clear();
        for (int number = 0; number < Board.Cells; number++)
        {
            cells.Add(CellOf(number));
            if (number % Board.Side == Board.Side - 1) AddReward(number / Board.Side);
        }
        for (int line = Board.Side; line < Board.Lines; line++) AddReward(line);
        panel.UpdateItems();
        // Reward cells carry only COMPLETE or NONE, so this filter picks challenges alone.
        return [.. cells.Where(static cell => cell.state == State.CLEAR).Select(static cell => cell.challengeNo)];
    }

    protected override void StartStep()
    {
        OnViewComplate.Add(OnArrived);
        base.StartStep();
    }

    /// <summary>
    /// A challenge without a row in the table counts as locked.
    /// </summary>
    private ChallengePanelItem CellOf(int number) => new()
    {
        challengeHeroId = singleHeroId,
        challengeNo = number,
        state = ObservableUserData.SingleBattleState(singleHeroId, number),
        isLock = KyMasterDataSingleChallenge.Instance.GetRecordByKey(singleHeroId, number) is not { } challenge
            || !Board.IsOpen(challenge, other => ObservableUserData.IsClearSingleBattle(singleHeroId, other)),
    };

    private int? RewardOf(int line) => KyMasterDataSingleBoardReward.Instance.GetRecordByKey(singleHeroId, line)?.reward_id;

    private void AddReward(int line)
    {
        if (RewardOf(line) is not { } rewardId) return;
        // The line's four cells must all be COMPLETE; one that is only CLEAR still awaits its
        // report, and the reward stays undimmed.
        bool isGiven = Board.CellsOf(line).All(number => ObservableUserData.SingleBattleState(singleHeroId, number) == State.COMPLETE);
        panel.DataSource.Add(new ChallengePanelItem
        {
            rightEnd = line < Board.Side,
            bottomEnd = line >= Board.Side,
            rewardId = rewardId,
            state = isGiven ? State.COMPLETE : State.NONE,
        });
    }

    private IObservable<bool> Report(List<int> cleared)
    {
        if (cleared.Count == 0) return Observable.Return(true);
        var request = new ReqFinishHeroChallenge { heroId = singleHeroId };
        request.challengeNo.AddRange(cleared);
        return ObservableSocket.Request(request).Select(answer =>
        {
            // All this happens only once the answer is there. If the request fails, the states
            // stay CLEAR and the lists get no new entries.
            challengeNoFlash.AddRange(cleared);
            challengeNoBingo.AddRange(answer.challengeLineNo.SelectMany(Board.CellsOf));
            lineNoFlash.AddRange(answer.challengeLineNo);
            // The cache is brought up to date so that the next SetData does not return these
            // challenges again. The cells already on screen keep their old state until the show
            // changes it.
            foreach (structure.SingleChallenge challenge in ObservableUserData.SingleBoard.Get(singleHeroId)!.challengeList)
                if (cleared.Contains(challenge.challengeNo)) challenge.state = State.COMPLETE;
            return true;
        });
    }

    private void OnArrived()
    {
        HomeTransitionEffect.Instance.HideEffect(-1);
        // This is checked at each arrival, not only after new clears, and the achievement is found
        // by the hero's id.
        if (ObservableUserData.IsClearAllSingleChalleng(singleHeroId))
            KyAchievementManager.UnlockAchievement(KyAchievementManager
                .GetAchievementData(KyAchievementManager.AchievementType.Challenge)
                .Find(achievement => achievement.targetId == singleHeroId));
        if (challengeNoFlash.Count > 0) Celebrate();
    }
}
