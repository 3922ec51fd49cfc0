/*
 * Takes the player through the day's login rewards page by page, event rewards first, then the
 * streak days that are marked as today's. BeforeOpen loads the tables, ShowFirstPage puts the
 * pages into two lists, and each page takes its entry off the front of its list, so what is left
 * decides between the next and the close button. A streak page with something to choose asks for a
 * reservation instead: OnClickReserveButton sends it, and GoOn opens the next streak page or hands
 * over the reward and closes.
 */
using System.Reactive.Disposables;
using Main.CacheData;
using message;
using Network.WebSocket;
using structure;

namespace Main.Windows;

/// <summary>Shows the day's login rewards and lets the player pick tomorrow's. The answer is the reward that was picked last.</summary>
public sealed class LoginRewardGet : BaseWindowCallback<ResGetHighlight, int>
{
    public TextLabel txtTitle = null!;
    public Image imgReward = null!, imgRewardRarity = null!;
    public TextLabel txtReward = null!, txtAmount = null!, txtDay = null!;

    /// <summary>The board of an event's page, and that of a streak's.</summary>
    public SceneObject txtLine = null!, imgReserveReward = null!;
    public LoginRewardChoices choices = null!;
    public Button btnNext = null!, btnSubmit = null!;
    public Tweener tweener = null!;
    private readonly SerialDisposable m_pictures = new();
    private List<int> m_RewardLoginIdList = [];
    private List<RewardLoginStraight> m_RewardLoginStraightList = [];
    /// <summary>
    /// The table row that the present choice is made for, sent with the reservation; 0 when today's
    /// row is unknown.
    /// </summary>
    private int m_ReservationId;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnNext.Click.Add(TurnPage);
        btnSubmit.Click.Add(OnClickReserveButton);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(ResGetHighlight item)
    {
        ShowReward(0);
        ShowBoard(isStreak: false);
        btnNext.SceneObject.SetActive(false);
        // With both buttons hidden there is no way on while the tables load, so a failure has to
        // bring the close button back.
        btnClose!.SceneObject.SetActive(false);
        RewardPages
            .LoadTables(ObservableMasterData.Load<KyMasterDataRewardLogin>(), ObservableMasterData.Load<KyMasterDataRewardLoginStraight>())
            .Subscribe(_ => ShowFirstPage(), error =>
            {
                Log.Exception(error);
                btnClose.SceneObject.SetActive(true);
            }).BindTo(this);
    }

    public void UpdateRewardView1_EventLoginBonus()
    {
        ShowReward(KyMasterDataRewardLogin.GetRecordById(m_RewardLoginIdList[0])?.reward_id ?? 0);
        m_RewardLoginIdList.RemoveAt(0);
        ShowBoard(isStreak: false);
        // Counted after the removal and over both lists: the last event page still leads on if a
        // streak day waits.
        RewardPages.ShowWayOn(btnNext, btnClose!, m_RewardLoginIdList.Count + m_RewardLoginStraightList.Count > 0);
    }

    /// <summary>The page is left by the reservation alone, unless the tables know nothing to choose from.</summary>
    public void UpdateRewardView2_LoginBonus()
    {
        RewardLoginStraight today = m_RewardLoginStraightList[0];
        m_RewardLoginStraightList.RemoveAt(0);
        ShowReward(today.reserveRewardId);
        // Today's row names by reservation_id the row whose rewards can be chosen. If either row
        // is missing there is nothing to reserve, and the page gets an ordinary button.
        m_ReservationId = KyMasterDataRewardLoginStraight.GetRecordById(today.rewardLoginStraightId)?.reservation_id ?? 0;
        KyMasterDataRewardLoginStraightRecord? tomorrow = KyMasterDataRewardLoginStraight.GetRecordById(m_ReservationId);
        ShowBoard(isStreak: tomorrow is not null);
        if (tomorrow is null)
        {
            RewardPages.ShowWayOn(btnNext, btnClose!, m_RewardLoginStraightList.Count > 0);
            return;
        }
        txtDay.Text = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_LOGIN_REWARD_DAY).Replace("{0}", $"{today.count}", StringComparison.Ordinal);
        choices.Show(tomorrow, reservedId: 0);
        // With neither button active, OnBackKey finds nothing to press, so the back key cannot
        // skip the choice.
        btnNext.SceneObject.SetActive(false);
        btnClose!.SceneObject.SetActive(false);
        btnSubmit.Interactable = true;
    }

    public void OnClickReserveButton()
    {
        int rewardId = choices.RewardId;
        btnSubmit.Interactable = false;
        var request = new ReqReserveLoginReward { rewardLoginStraightId = m_ReservationId, rewardIndex = choices.Index };
        ObservableSocket.Request(request).Subscribe(answer => GoOn(answer, rewardId), error =>
        {
            // A refusal counts as settled and moves on, while any other error unlocks the button
            // for another try.
            if (Network.RequestFailure.IsRefusal(error))
            {
                GoOn(new ResReserveLoginReward(), rewardId);        // in another window of the game that day has come already
                return;
            }
            btnSubmit.Interactable = true;
            OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
        }).BindTo(this);
    }

    public override void OnBackKey() => RewardPages.PressShown(btnNext, btnClose!);

    protected override void DestructionStep() => m_pictures.Dispose();

    /// <summary>The present box shows the reservation out of the home screen's answer.</summary>
    private static void Remember(RewardLoginStraight reserved)
    {
        if (ObservableUserData.Highlight?.rewardLoginStraightList is not { } known) return;
        // An entry with the same id is replaced, so that reserving twice leaves one entry; a new
        // id is added.
        int index = known.FindIndex(entry => entry.rewardLoginStraightId == reserved.rewardLoginStraightId);
        if (index < 0) known.Add(reserved);
        else known[index] = reserved;
    }

    private void ShowFirstPage()
    {
        // This is the answer's own list, not a copy, so each event page shown also leaves the
        // answer. Today's streak days are copied out first and then removed from it.
        // ShowLoginRewards therefore does not find them again in the same answer, and since this
        // happens only after loading, a failed load leaves the answer whole.
        m_RewardLoginIdList = item.rewardLoginIdList;
        m_RewardLoginStraightList = item.rewardLoginStraightList.FindAll(static entry => entry.isToday);
        item.rewardLoginStraightList.RemoveAll(static entry => entry.isToday);
        ShowNextPage();
    }

    private void TurnPage()
    {
        OnOpen.Raise();
        tweener.PlayFromStart();
        ShowNextPage();
    }

    private void ShowNextPage()
    {
        if (m_RewardLoginIdList.Count > 0) UpdateRewardView1_EventLoginBonus();
        else if (m_RewardLoginStraightList.Count > 0) UpdateRewardView2_LoginBonus();
        else RewardPages.ShowWayOn(btnNext, btnClose!, hasMore: false);
    }

    private void GoOn(ResReserveLoginReward answer, int rewardId)
    {
        answer.rewardLoginStraightList.ForEach(Remember);
        if (m_RewardLoginStraightList.Count > 0)
        {
            UpdateRewardView2_LoginBonus();
            return;
        }
        // Only the last streak day's pick reaches the caller; earlier ones have gone to the server
        // alone.
        DoSubmitDelegate(rewardId);
        Close();
    }

    private void ShowBoard(bool isStreak)
    {
        txtLine.SetActive(!isStreak);
        imgReserveReward.SetActive(isStreak);
    }

    private void ShowReward(int rewardId)
    {
        KyMasterDataRewardRecord? reward = KyMasterDataReward.GetRecordById(rewardId);
        txtTitle.Text = reward?.Name() ?? "";
        txtReward.Text = reward?.Info() ?? "";
        txtAmount.Text = RewardPages.Amount(reward?.NumInt() ?? 0);
        m_pictures.Disposable = RewardPages.ShowPicture(reward, imgReward, imgRewardRarity);
    }
}
