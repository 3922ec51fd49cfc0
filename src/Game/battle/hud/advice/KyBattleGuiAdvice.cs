/*
 * Queues lines of text and shows them one after another on a shared set of labels. FrameStep takes
 * the next line when none is running and frees the place again when its time is up. Two routines
 * feed the queue: one while a scene with a battle is being left, the other after the owner's hero
 * has died and come back. They share the queue, the labels and the line's stopwatch, and
 * m_isShowLoadingTips decides which set of tweens a line uses. StartLoadingTips and
 * StartBattleAdvice each end the other's routine through the field that its loop tests.
 */
using System.Collections;

namespace Vandrix;

/// <summary>
/// Shows tips, one line at a time: when the player's hero comes back in a battle, and while the next scene loads. It outlives scenes.
/// </summary>
public sealed class KyBattleGuiAdvice : Singleton<KyBattleGuiAdvice>
{
    /// <summary>
    /// A loading tip has had its 2 seconds well before the next is requested at 5, so loading tips
    /// do not pile up in the queue.
    /// </summary>
    private const float LineTime = 2, LoadingTipInterval = 5;

    /// <summary>Over the transition between scenes.</summary>
    private const int LoadingSortingOrder = 20;

    /// <summary>All show the same line.</summary>
    public TextLabel[] m_txtAnnounceList = [];
    public Color m_textColor = Color.White;
    public Canvas? m_canvas;

    // In battle: the tweens that show a line and hide it again, and those that close it before its time.
    public KyTweenTarget m_twTarget = new();
    public Tweener?[] m_twOpenCloseList = [], m_twCloseList = [];

    // The same while loading.
    public KyTweenTarget m_twTargetLoading = new();
    public Tweener?[] m_twLoadingList = [], m_twCloseLoadingList = [];
    public SceneObject? m_staticLoadingTip;

    private readonly Queue<KyAnnounceQueue> m_announceQueue = [];
    private readonly KyStopwatch m_stopwatch = new(), m_stopwatchLoading = new();
    private EViewState m_viewState;
    private EOwnerDeathState m_ownerDeathState;
    private KyBattlePlayer? m_battlePlayerOwnerLink;
    private EWidgetState m_widgetState, m_widgetStateLoading;
    private bool m_isShowLoadingTips;
    private Routine? m_loadingRoutine, m_adviceRoutine;

    /// <summary>The template's, to which the canvas returns after loading.</summary>
    private int m_sortingOrder = -1;

    public enum EViewState { Wait, Running, Closing }

    public enum EOwnerDeathState { None, Death }

    public static bool RequestAnnounce(string? aText, ETeamSide aTeamSide)
    {
        if (!IsValid || string.IsNullOrEmpty(aText)) return false;
        Instance.m_announceQueue.Enqueue(new KyAnnounceQueue(aText, aTeamSide));
        return true;
    }

    /// <summary>
    /// False also while the tips are not loaded, because RandomTip is then empty and
    /// RequestAnnounce refuses empty text.
    /// </summary>
    public static bool RequestAnnounceRandom() => IsValid && RequestAnnounce(RandomTip(), ETeamSide.None);

    /// <summary>Empty while the tips are not loaded.</summary>
    public static string RandomTip()
    {
        if (!KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.BATTLE_TIPS)) return "";
        int index = Randoms.Range(0, KyMasterDataText.GetTextCount(TEXT_GROUP_INDEX.BATTLE_TIPS));
        return KyMasterDataText.GetTextByIndex(TEXT_GROUP_INDEX.BATTLE_TIPS, index);
    }

    /// <summary>
    /// Drops only the lines that still wait; one already on show runs to its end. Returns whether
    /// there is an instance.
    /// </summary>
    public static bool Rematch()
    {
        if (IsValid) Instance.m_announceQueue.Clear();
        return IsValid;
    }

    public static void Close()
    {
        if (IsValid) Instance.CloseAll();
    }

    /// <summary>Only scenes with a battle controller show tips when they are left.</summary>
    public static void StartLoadingTips()
    {
        if (!IsValid) return;
        KyBattleGuiAdvice self = Instance;
        // The old routine may be stopped before it has put the canvas order back. That does no
        // harm, since the new one restores the order read at creation and not the one it finds.
        self.m_loadingRoutine?.Stop();
        // Ends the advice loop, which runs only as long as it has a player.
        self.m_battlePlayerOwnerLink = null;
        self.m_isShowLoadingTips = KyBattleController.IsValid;
        self.m_loadingRoutine = self.StartRoutine(self.ShowLoadingTips());
    }

    public static void StopLoadingTips()
    {
        // Only lowers the flag. The routine sees it on its next turn, then restores the canvas
        // order and closes the line itself.
        if (IsValid) Instance.m_isShowLoadingTips = false;
    }

    public static bool IsShowLoadingTips() => IsValid && Instance.m_isShowLoadingTips;

    public static void StartBattleAdvice(KyBattlePlayer? aPlayer)
    {
        if (!IsValid) return;
        KyBattleGuiAdvice self = Instance;
        self.m_adviceRoutine?.Stop();
        self.m_isShowLoadingTips = false;
        self.m_ownerDeathState = EOwnerDeathState.None;
        // In a replay or when spectating there is no player to watch, so the routine started below
        // ends at once.
        self.m_battlePlayerOwnerLink = KyBattleController.IsReplayOrSpectate() ? null : aPlayer;
        self.m_adviceRoutine = self.StartRoutine(self.AdviseAfterDeaths());
    }

    public static void StopBattleAdvice()
    {
        if (IsValid) Instance.m_battlePlayerOwnerLink = null;
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        // The tweens are held still until a line is shown.
        foreach (Tweener?[] list in new[] { m_twOpenCloseList, m_twCloseList, m_twLoadingList, m_twCloseLoadingList })
            KyGameUtility.SetIsEnableTweenList(list, false);
        // Only the showing tweens report their end, since they also hide the line. The closing
        // ones need no callback: CloseEarly sets the state itself.
        KyGameUtility.RegistTweenListEndCallback(m_twOpenCloseList, () => m_widgetState = EWidgetState.Close);
        KyGameUtility.RegistTweenListEndCallback(m_twLoadingList, () => m_widgetStateLoading = EWidgetState.Close);
        foreach (KyTweenTarget target in new[] { m_twTarget, m_twTargetLoading })
        {
            target.SetIsTargetActive(true);
            target.Initialize(aIsDisableTarget: false);
        }
        if (m_canvas != null) m_sortingOrder = m_canvas.SortingOrder;
    }

    protected override void FrameStep()
    {
        if (m_viewState == EViewState.Wait)
        {
            if (m_announceQueue.TryDequeue(out KyAnnounceQueue line)) Show(line.Text);
        }
        else if (m_stopwatch.Update(Time.Delta) > LineTime)
        {
            m_stopwatch.End();
            m_viewState = EViewState.Wait;
        }
    }

    /// <summary>
    /// Acts only on a line that is open, so the closing tweens do not play over a hidden one. The
    /// showing tweens are disabled first, or both sets would move the same line; as their end may
    /// then go unreported, the state is set here.
    /// </summary>
    private static void CloseEarly(ref EWidgetState state, Tweener?[] showing, Tweener?[] closing)
    {
        if (state != EWidgetState.Open) return;
        KyGameUtility.SetIsEnableTweenList(showing, false);
        KyGameUtility.PlayTweenListBegining(closing, true);
        state = EWidgetState.Close;
    }

    private void Show(string line)
    {
        foreach (TextLabel label in m_txtAnnounceList)
        {
            label.Text = line;
            label.Color = m_textColor;
        }
        // Open is set before the tweens play; set afterwards, it could overwrite the Close of a
        // list that ends at once.
        if (m_isShowLoadingTips) m_widgetStateLoading = EWidgetState.Open;
        else m_widgetState = EWidgetState.Open;
        KyGameUtility.PlayTweenListBegining(m_isShowLoadingTips ? m_twLoadingList : m_twOpenCloseList, true);
        m_stopwatch.Begin();
        m_viewState = EViewState.Running;
    }

    /// <summary>
    /// Both sets are closed, because a line may have been opened under the other setting of
    /// m_isShowLoadingTips. Waiting lines are lost.
    /// </summary>
    private void CloseAll()
    {
        m_announceQueue.Clear();
        CloseEarly(ref m_widgetState, m_twOpenCloseList, m_twCloseList);
        CloseEarly(ref m_widgetStateLoading, m_twLoadingList, m_twCloseLoadingList);
        m_stopwatch.End();
        m_viewState = EViewState.Wait;
    }

    private IEnumerator ShowLoadingTips()
    {
        if (m_canvas != null) m_canvas.SortingOrder = LoadingSortingOrder;
        while (m_isShowLoadingTips)
        {
            // The stopwatch is not running at first, so the first tip is requested without a wait.
            // While the battle controller lives, another follows at each 5 seconds. Once it is
            // gone, the running interval is still waited out and the loop ends when the last line
            // has closed: if it goes at 3 seconds, the first check comes at 5.
            if (m_stopwatchLoading.IsRunning() && m_stopwatchLoading.GetElapsedTimeSec() < LoadingTipInterval)
                m_stopwatchLoading.Update(Time.Delta);
            else if (KyBattleController.IsValid)
            {
                RequestAnnounceRandom();
                m_stopwatchLoading.Begin();
            }
            else if (m_widgetStateLoading == EWidgetState.Close) m_isShowLoadingTips = false;
            yield return null;
        }
        if (m_canvas != null) m_canvas.SortingOrder = m_sortingOrder;
        m_stopwatchLoading.End();
        CloseAll();
    }

    private IEnumerator AdviseAfterDeaths()
    {
        while (m_battlePlayerOwnerLink is { } player)
        {
            // Deaths count only while the battle runs; outside it the last known state is kept.
            if (KyBattleController.IsValid && KyBattleUtility.IsBattleRunning()) WatchLife(player.m_heroLink);
            yield return null;
        }
    }

    /// <summary>
    /// Queues one tip for each return from death. When Hp falls from 300 to 0 the state becomes
    /// Death, and the first frame with Hp above 0 requests the tip and resets the state. A hero
    /// with the rebirth buff is not counted as dead, so his return brings no tip.
    /// </summary>
    private void WatchLife(KyBattleHero hero)
    {
        if (m_ownerDeathState == EOwnerDeathState.None)
        {
            if (hero.Hp < 1 && !hero.IsEnableRebirthBuff) m_ownerDeathState = EOwnerDeathState.Death;
        }
        else if (hero.Hp > 0)
        {
            RequestAnnounceRandom();
            m_ownerDeathState = EOwnerDeathState.None;
        }
    }

    /// <summary>A line that waits for its turn.</summary>
    public readonly record struct KyAnnounceQueue(string Text, ETeamSide TeamSide);
}
