/*
 * Waits for a stage and then counts its lands each frame. Waiting starts the WaitForLands routine,
 * which fetches the lands, fits the display to the player's side and sends ToRunning. In Running,
 * Count compares the totals with the last ones and calls ShowCount for a side whose total has
 * changed. Count relies on the list that WaitForLands sets, so the event must come after it.
 * Rematch leads from Running back to Waiting.
 */
using System.Collections;

namespace Vandrix;

/// <summary>How many lands each side holds, with a warning when one side lacks only the last.</summary>
public sealed class KyBattleGuiBaseDestruction : Singleton<KyBattleGuiBaseDestruction>
{
    private const int PreloadedDigits = 5;

    // The warnings.
    public KyTweenTarget m_twtgtBlue = new(), m_twtgtRed = new();
    public KyUguiTweenGroup m_twgrpBlue = new(), m_twgrpRed = new();

    /// <summary>That of the local player's side is shown.</summary>
    public SceneObject m_goTeamSignBlue = null!, m_goTeamSignRed = null!;
    public Image[] m_imgScoreBlueList = [], m_imgScoreRedList = [];
    public RectTransform m_tfScoreBlueRoot = null!, m_tfScoreRedRoot = null!;
    public SceneObject m_goContaintsRoot = null!;

    private readonly YbStateTableTask<EState, EEvent> m_stateTable = new(EState.Exception, EState.Ignore);
    private List<KyStageLand>? m_stageLandListLink;
    private KyRoutineHelper m_routineHelper = null!;
    private int m_lastBlueCount, m_lastRedCount;
    private bool m_isBlockFlash;

    /// <summary>The red side stands where the template has the blue one.</summary>
    private bool m_areSidesSwapped;

    public enum EState { None, Waiting, Running, Ignore, Exception }

    public enum EEvent { ToRunning, Rematch }

    public static bool Rematch()
    {
        if (IsValid) Instance.m_stateTable.TransitionState(EEvent.Rematch);
        return IsValid;
    }

    /// <summary>For a stage that has got other lands.</summary>
    public static void RefreshView()
    {
        if (!IsValid) return;
        // When there are no lands to be had, the old list is kept, so Count is not left with an
        // empty one.
        if (KyBattleController.GetAllLandPoint() is { Count: > 0 } lands) Instance.m_stageLandListLink = lands;
        Instance.m_goContaintsRoot.SetActive(false);
        Instance.m_goContaintsRoot.SetActive(true);
    }

    public static void SetIsFlashEnable(bool aIsEnable)
    {
        // This bears on later changes of a count only: a flash that is on goes on, and the digits
        // are updated either way.
        if (IsValid) Instance.m_isBlockFlash = !aIsEnable;
    }

    public static bool PlayGetTowerTween() => true;

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_routineHelper = new KyRoutineHelper(this);
        // A Rematch during Waiting is ignored, because a routine may be under way and a second one
        // would run beside it.
        m_stateTable.RegistStateTransition(EState.Waiting, EEvent.ToRunning, EState.Running, EEvent.Rematch, EState.Ignore);
        m_stateTable.RegistStateTransition(EState.Running, EEvent.Rematch, EState.Waiting);
        m_stateTable.RegistStateTask(EState.Waiting, () => m_routineHelper.StartRoutine(WaitForLands()), null, null, null);
        m_stateTable.RegistStateTask(EState.Running, null, null, _ => Count(), null);
        m_stateTable.SetInitialState(EState.Waiting);
    }

    protected override void StartStep()
    {
        ShowDigit(m_imgScoreBlueList, 0);
        ShowDigit(m_imgScoreRedList, 0);
        // No images are passed, so this only asks the holder for the sprites of 1 to 5 ahead of
        // their use.
        for (int digit = 1; digit <= PreloadedDigits; digit++) ShowDigit([], digit);
    }

    protected override void FrameStep() => m_stateTable.Update(KyGameTimer.Game.deltaTime);

    private static void ShowDigit(Image[] images, int digit) => KyBattleGuiResourceHolder.GetNum(digit, sprite =>
    {
        foreach (Image image in images) image.Show(sprite);
    });

    private IEnumerator WaitForLands()
    {
        m_stageLandListLink = null;
        while (!KyBattleController.IsReadyStage()) yield return null;
        // A stage without lands ends the routine here; the table stays in Waiting and nothing is
        // counted.
        if (KyBattleController.GetAllLandPoint() is not { Count: > 0 } lands) yield break;
        m_stageLandListLink = lands;

        bool isWatched = KyBattleController.IsReplayOrSpectate();
        while (!isWatched && !KyBattlePlayerManager.IsBattlePlayerOwnerSetted()) yield return null;
        // Watchers get None: neither sign shows, and sides swapped for an earlier battle go back.
        EGroupId side = isWatched ? EGroupId.None : (EGroupId)KyBattlePlayerManager.GetBattlePlayerOwnerGroupId();
        // A second swap undoes the first, so it is done only on a change: playing red twice in a
        // row swaps once, and blue after that swaps back.
        if (m_areSidesSwapped != (side == EGroupId.Red)) SwapSides();
        m_goTeamSignBlue.SetActive(side == EGroupId.Blue);
        m_goTeamSignRed.SetActive(side == EGroupId.Red);
        m_stateTable.TransitionState(EEvent.ToRunning);
    }

    private void SwapSides()
    {
        m_areSidesSwapped = !m_areSidesSwapped;
        // Only the places change; the blue images go on showing blue's count.
        TeamSides.Swap(m_goTeamSignBlue, m_goTeamSignRed);
        (m_tfScoreBlueRoot.AnchoredPosition, m_tfScoreRedRoot.AnchoredPosition) =
            (m_tfScoreRedRoot.AnchoredPosition, m_tfScoreBlueRoot.AnchoredPosition);
    }

    private void Count()
    {
        int blue = 0, red = 0;
        foreach (KyStageLand land in m_stageLandListLink!)
        {
            if (land.m_completeGroupId == (int)EGroupId.Blue) blue++;
            if (land.m_completeGroupId == (int)EGroupId.Red) red++;
        }
        // The last counts outlive a rematch, as the digits on the screen do: after a 3, a new
        // start at 0 differs and is drawn.
        if (blue != m_lastBlueCount) ShowCount(blue, m_imgScoreBlueList, m_twtgtBlue, m_twgrpBlue);
        if (red != m_lastRedCount) ShowCount(red, m_imgScoreRedList, m_twtgtRed, m_twgrpRed);
        m_lastBlueCount = blue;
        m_lastRedCount = red;
    }

    private void ShowCount(int count, Image[] digits, KyTweenTarget flash, KyUguiTweenGroup flashing)
    {
        ShowDigit(digits, count);
        int allButOne = m_stageLandListLink!.Count - 1;
        // Of five lands, the fourth starts the warning and a fall to three ends it. With all five
        // the method returns here and leaves the warning as it stands.
        if (m_isBlockFlash || count > allButOne) return;
        flash.SetIsTargetActive(count == allButOne);
        if (count == allButOne) flashing.Play(true);
        else flashing.Stop();
    }
}
