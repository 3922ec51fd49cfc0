/*
 * Draws one slot from its TimeRewardItem and keeps that item's state in step with the clock.
 * SetData draws everything, and FrameStep calls MakeWaiting once a second to renew the countdown,
 * until the wait is over and the state turns to OPENED. A tap goes to TimeRewardOpen while the
 * reward waits, or straight to the server when it is finished; both ways end in ShowContents,
 * which empties the slot and opens the result windows. The static m_isLock is shared by all slots.
 */
using System.Collections;
using System.Reactive;
using Main.Common;
using Main.Util;
using Main.Windows;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;
using State = structure.TimeReward.State;

namespace Main.Sns;

/// <summary>One slot for time rewards: it counts the wait down, and a tap opens what is in it.</summary>
public sealed class TimeRewardComponent : FixedListPanelComponent<TimeRewardItem>
{
    private const int LevelUpVoice = 85;

    public Button btnOpen = null!;
    public SceneObject imgLock = null!, m_ImgChipEffectWaiting = null!, m_ImgChipEffectComplete = null!;
    public Image m_ImgChipIcon = null!;

    /// <summary>Its parent is shown and hidden with all that is below it.</summary>
    public Image imgCountDownBar = null!;
    public TextLabel txtCountDown = null!, m_txtGrade = null!;

    /// <summary>
    /// Second of the minute at which the countdown was last drawn; it only serves to notice a
    /// change, so the step from 59 to 0 works too.
    /// </summary>
    private int m_shownSecond;

    /// <summary>From the tap on a finished reward until its card has been seen. No other one opens meanwhile.</summary>
    public static bool m_isLock { get; set; }

    public Button BtnOpen => btnOpen;

    public override void SetData(TimeRewardItem item)
    {
        Item = item;
        // Ends the icon load of the item shown before, since a slot view is filled again and
        // again.
        disposables.Clear();
        // The item may have run out since it was built, so the state is corrected before anything
        // is drawn from it.
        if (item.state == State.WAITING && item.openDate <= ServerDateTime.Now()) item.state = State.OPENED;
        bool isFilled = item.state is State.WAITING or State.OPENED;
        btnOpen.Interactable = isFilled;
        imgLock.SetActive(item.isLocked);
        m_ImgChipEffectWaiting.SetActive(item.state == State.WAITING);
        m_ImgChipEffectComplete.SetActive(item.state == State.OPENED);
        imgCountDownBar.Transform.Parent!.SceneObject.SetActive(isFilled);
        disposables.Add(m_ImgChipIcon.ShowLoaded(isFilled ? item.imagePath : null));
        m_txtGrade.Text = isFilled
            ? KyRewardUtility.GetTimeRewardTypeText(item.type)
            : KyMasterDataText.GetText(item.isLocked ? TX_SLOT_LOCKED : TX_SLOT_EMPTY);
        if (isFilled) MakeWaiting(item);
    }

    /// <summary>
    /// Draws the time left and the bar. From 12:00 to 15:00, at 14:15, 45 of 180 minutes are left,
    /// so the bar stands at 1 - 0.25 = 0.75.
    /// </summary>
    public void MakeWaiting(TimeRewardItem item)
    {
        TimeSpan left = item.state == State.WAITING ? item.openDate - ServerDateTime.Now() : TimeSpan.Zero;
        bool isOver = left <= TimeSpan.Zero;
        txtCountDown.Text = isOver ? "" : CountDownText(left);
        imgCountDownBar.FillAmount = isOver ? 1 : Math.Clamp(1 - (float)(left / (item.openDate - item.startDate)), 0, 1);
        if (!isOver || item.state != State.WAITING) return;
        // The state must change before SetData, which calls this method again: with OPENED the
        // second call returns above, with WAITING the two would call each other without end.
        item.state = State.OPENED;
        SetData(item);
    }

    /// <summary>Runs the wait down, so fast that a whole one takes that many seconds.</summary>
    public IObservable<Unit> ForceAnalyzeAsObservable(float time) => Streams.FromRoutine(() => RunDown(time));

    protected override void StartStep() => btnOpen.Click.Add(Open);

    protected override void FrameStep()
    {
        if (Item is not { state: State.WAITING }) return;
        int second = ServerDateTime.Now().Second;
        if (second == m_shownSecond) return;
        m_shownSecond = second;
        MakeWaiting(Item);
    }

    /// <summary>
    /// Shows the two largest units and drops the rest; the order of the cases matters. 1 day 5:30
    /// gives 1 and 5, 90 minutes give 1 and 30, 59 seconds give 0 and 59.
    /// </summary>
    internal static string CountDownText(TimeSpan left) => left switch
    {
        { Days: > 0 } => string.Format(KyMasterDataText.GetText(TX_HOME_TIMEREWARD_LEFT_DH_FORMAT), left.Days, left.Hours),
        { Hours: > 0 } => string.Format(KyMasterDataText.GetText(TX_HOME_TIMEREWARD_LEFT_HM_FORMAT), left.Hours, left.Minutes),
        _ => string.Format(KyMasterDataText.GetText(TX_HOME_TIMEREWARD_LEFT_MS_FORMAT), left.Minutes, left.Seconds),
    };

    private IEnumerator RunDown(float seconds)
    {
        while (Item.state == State.WAITING)
        {
            // Moves the end nearer by this frame's share of the whole wait. For 180 minutes in 3
            // seconds, a frame of 0.02 seconds takes off 1.2 minutes, so 150 frames use it up.
            // Zero or less ends the wait at once.
            Item.openDate = seconds > 0
                ? Item.openDate.AddMinutes(-Time.Delta / seconds * KyMasterDataAll.GetTimeRewardCostTime(Item.type))
                : ServerDateTime.Now();
            MakeWaiting(Item);
            if (Item.state == State.WAITING) yield return null;
        }
    }

    private void Open()
    {
        if (Item.state == State.WAITING)
        {
            KyAudioManager.PlaySe(SoundSeMain.SE_UI_WINDOW_CLOSE00.Name());
            WindowsManager.Instance.Show<TimeRewardOpen, TimeRewardItem, ResOpenTimeReward>(Item, ShowContents);
        }
        else if (Item.state == State.OPENED && !m_isLock)
        {
            // Set before the request goes out, so that a tap on another finished slot is refused
            // meanwhile. An error releases it here, a success when the card window answers.
            m_isLock = true;
            TimeRewardOpening.Request(Item, money: 0).HoldTaps().Subscribe(ShowContents, static error =>
            {
                m_isLock = false;
                UnknownOutcome.BeginAnew(error);
            }).BindTo(this);
        }
    }

    /// <summary>
    /// Takes the answer of either way of opening. The slot is redrawn first, then the windows are
    /// shown.
    /// </summary>
    private void ShowContents(ResOpenTimeReward answer)
    {
        Item.openDate = DateTime.MinValue;
        (Item.state, Item.type) = (answer.timeReward?.state ?? State.NONE, answer.timeReward?.type ?? default);
        SetData(Item);

        MainViewArgs.Instance.CardId = answer.cardInfo?.cardId ?? 0;
        MainViewArgs.Instance.ShowCardImage = MainViewArgs.Instance.HideCardImage = true;
        KyAudioManager.PlaySe(SoundSeMain.SE_UI_REWARD00.Name());
        SNSViewControl screens = MainControl.Instance.SNSViewControl;
        // The callback runs when the card window submits its result on closing; only then may the
        // next reward be opened and the list screen refill or leave.
        WindowsManager.Instance.Show<TimeRewardCardGet, ResOpenTimeReward, bool>(answer, _ =>
        {
            m_isLock = false;
            screens.TimeRewardList.RefillOrLeave();
        });
        if (answer.levels.Count > 0)
        {
            // Passes a copy, because LvUpRewardGet removes what it has shown, while
            // TimeRewardCardGet still reads answer.levels once its loads are done.
            WindowsManager.Instance.Show<LvUpRewardGet, List<int>>([.. answer.levels]);
            MainControl.Instance.HeroManager.currentHomeHero.PlayVoice(LevelUpVoice);
            screens.Home.UpdateRewardBox(screens.Home.RewardNum + answer.nowNewRewardCnt);
        }
        screens.Home.RemoveTimeRewardItemById(Item.index);
    }
}
