/*
 * Keeps the rewards that open with time, the soonest first, and shows the first of them on the
 * home's button as a bar, a countdown and a badge. UpdateTimeReward waits for master data and
 * texts, then has ShowTimeRewards renew the list if asked and redraw the button. From then on
 * StepCountDown redraws the countdown about once a second, using cached dates and the last shown
 * time to spare parsing and formatting. Separately, UpdateTop turns a saved count of new rewards
 * into box effects.
 */
using System.Collections;
using Main.CacheData;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;
using RewardState = structure.TimeReward.State;

namespace Main.Sns;

// The button of the rewards that open with time.
public sealed partial class SNSHomeView
{
    private const int MostNewRewardEffects = 6;
    private const float SecondsBetweenEffects = 0.5f;

    /// <summary>Those that wait or have opened, the soonest first.</summary>
    private List<structure.TimeReward> m_OrderedTimeRewardList = [];

    private float m_secondsSinceCountDown;
    private (TEXT_ID_MAIN Format, int Large, int Small) m_shownTimeLeft;

    // PERF: the dates of the first reward, so that no text is parsed each second.
    private (string? Text, DateTime Start, DateTime End) m_firstDates;

    public structure.TimeReward? FirstTimeReward => m_OrderedTimeRewardList.Count > 0 ? m_OrderedTimeRewardList[0] : null;

    /// <param name="isUpdateList">the rewards are taken anew from the cache</param>
    public void UpdateTimeReward(bool isUpdateList) => Streams.WhenAll(
        ObservableMasterData.Load<KyMasterDataAll>(),
        ObservableMasterData.Load<KyMasterDataAccount>(),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN)).Subscribe(_ => ShowTimeRewards(isUpdateList), static _ => { }).BindTo(this);

    /// <summary>
    /// An unknown id changes nothing. Otherwise the reward leaves the local list only, and the
    /// redraw passes false so that the cache is not read again; a later call with true takes the
    /// list from the cache once more.
    /// </summary>
    public void RemoveTimeRewardItemById(int id)
    {
        int place = m_OrderedTimeRewardList.FindIndex(reward => reward.index == id);
        if (place < 0) return;
        m_OrderedTimeRewardList.RemoveAt(place);
        UpdateTimeReward(false);
    }

    public void UpdateTimeRewardCountDown()
    {
        TimeReward button = m_ButtonManager.TimeReward;
        structure.TimeReward? first = FirstTimeReward;
        // A lesson opens the box of the first battle as soon as the button is tapped.
        bool waits = first is { state: RewardState.WAITING, obtainBy: not structure.TimeReward.ObtainBy.Tutorial };
        // The completion text is the key of this cache: the dates are worked out again when
        // another reward comes first or its text has changed.
        if (waits && m_firstDates.Text != first!.completedDate) m_firstDates = (first.completedDate, first.StartDate(), first.EndDate());
        // No reward, an opened one and one from the tutorial all give zero, and so take the branch
        // without a countdown.
        TimeSpan left = waits ? m_firstDates.End - ServerDateTime.Now() : TimeSpan.Zero;
        bool isRunning = left > TimeSpan.Zero;
        // The badge means that the first reward can be opened. It also lights when the time has
        // run out while the state still says WAITING.
        button.HasBadge = first is not null && !isRunning;
        button.m_CoundDownText.SceneObject.SetActive(isRunning);
        if (isRunning)
        {
            // For a reward of 4 hours with 1 hour left, 1 - 1/4 fills the bar to 0.75. A server
            // time before the start would give a negative value, which becomes 0.
            button.m_CoundDownBar.FillAmount = (float)Math.Clamp(1 - left / (m_firstDates.End - m_firstDates.Start), 0, 1);
            ShowTimeLeft(button.m_CoundDownText, left);
        }
        else button.m_CoundDownBar.FillAmount = first is null ? 0 : 1;
    }

    /// <summary>Greets the rewards that have come since the last time.</summary>
    public void UpdateTop()
    {
        int count = KySave.LoadHomeValue(ESaveId.HomeNewTimeRewardNum, 0);
        if (count <= 0) return;
        // Cleared before the effects are made, so the same rewards are greeted once. If 9 are new,
        // 6 effects play and the other 3 are not kept for later.
        KySave.SaveHomeValue(ESaveId.HomeNewTimeRewardNum, 0);
        CreateTimeRewardStart(Math.Min(count, MostNewRewardEffects));
    }

    public void CreateTimeRewardStart(int effectNum)
    {
        Home.TimeRewardStart place = m_Home.m_TimeRewardStart;
        for (int i = 0; i < effectNum; i++)
        {
            SceneObject effect = Copy(place.m_EffectTemplate, place.m_Root.Transform);
            // Three effects start after 0, 0.5 and 1 second, so that the boxes follow one another.
            Streams.Timer(i * SecondsBetweenEffects)
                .Subscribe(_ => Streams.FromRoutine(() => Play(effect)).Subscribe().BindTo(this)).BindTo(this);
        }
    }

    private static IEnumerator Play(SceneObject effect)
    {
        // The first one is made while the screen still loads.
        while (MainControl.Instance.IsBlocking()) yield return null;
        effect.SetActive(true);
        var animator = effect.GetComponent<Animator>();
        // At least one frame passes before the state is read. The wait ends at the state "Finish",
        // but also when the animator is gone or the effect is hidden, so that the copy is
        // destroyed in those cases too.
        do yield return null;
        while (animator != null && effect.ActiveInHierarchy
            && animator.GetCurrentState(0).ShortNameHash != Animator.StringToHash("Finish"));
        Destroy(effect);
    }

    private void ShowTimeRewards(bool isUpdateList)
    {
        if (isUpdateList)
        {
            m_OrderedTimeRewardList =
            [
                .. ObservableUserData.TimeReward.List()
                    .Where(static reward => reward.state is RewardState.WAITING or RewardState.OPENED)
                    .OrderBy(static reward => ServerDateTime.FromString(reward.completedDate)),
            ];
        }
        m_ButtonManager.TimeReward.m_SlotNumUse.Text = $"{m_OrderedTimeRewardList.Count}";
        m_ButtonManager.TimeReward.m_SlotNumMax.Text = $"{KyMasterDataAccount.Instance.TimeRewardSlot(ObservableUserData.User!)}";
        m_firstDates = default;
        UpdateTimeRewardCountDown();
    }

    /// <summary>
    /// The order of the cases matters: 2 days and 10 minutes also has Hours 0, but is caught by the
    /// first case and gives (2, 0). 2:05:30 gives (2, 5) as hours and minutes, 0:09:07 gives (9, 7)
    /// as minutes and seconds.
    /// </summary>
    private void ShowTimeLeft(TextLabel label, TimeSpan left)
    {
        (TEXT_ID_MAIN Format, int Large, int Small) time = left switch
        {
            { Days: >= 1 } => (TX_HOME_TIMEREWARD_LEFT_DH_FORMAT, left.Days, left.Hours),
            { Hours: 0 } => (TX_HOME_TIMEREWARD_LEFT_MS_FORMAT, left.Minutes, left.Seconds),
            _ => (TX_HOME_TIMEREWARD_LEFT_HM_FORMAT, left.Hours, left.Minutes),
        };
        if (time == m_shownTimeLeft) return;
        m_shownTimeLeft = time;
        label.Text = string.Format(KyMasterDataText.GetText(time.Format), time.Large, time.Small);
    }

    private void StepCountDown()
    {
        m_secondsSinceCountDown += Time.Delta;
        if (m_secondsSinceCountDown < 1) return;
        // Keeps the fraction, so that the ticks do not drift: 1.3 leaves 0.3. A long frame of 3.2
        // seconds causes one redraw, not three, which is enough as the time left is taken from the
        // server clock.
        m_secondsSinceCountDown %= 1;
        UpdateTimeRewardCountDown();
    }
}
