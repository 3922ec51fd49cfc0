/*
 * Runs the mission window through a state table, from loading the texts to the choice between home
 * and rematch. CreationStep loads the mission texts and then builds the table, whose Setup passes
 * straight on to WaitMyTurn. Open raises StartMyTurn; BeginTurn gathers the details, loads the
 * cell template and lets Show fill the list and play the opening tweens. A button goes through
 * Leave, which ends Running and so starts the closing tweens. m_windowState follows the tweens
 * apart from the table; it decides when the back key works and when the list is held at its top.
 */
using System.Reactive.Linq;
using Main.CacheData;
using structure;
using static Vandrix.MASTER_MISSION_ID;

namespace Vandrix;

/// <summary>The last window after a battle: the missions that it has brought on, and the ways home or into the next battle.</summary>
public sealed class KyBattleGuiResultRewardInfo : Singleton<KyBattleGuiResultRewardInfo>
{
    private const string RESOURCE_PATH_REWARD_CELL = "ui/battle/results/ResultRewardCell";
    private const int OpeningGroup = 0, ClosingGroup = 1;

    /// <summary>The missions that are listed in a scene that was opened first.</summary>
    private const int FirstSampleMission = 990000, SampleMissions = 15;

    /// <summary>In the list's order; each of these parts has one heading.</summary>
    private static readonly MASTER_MISSION_ID[][] s_parts = [[TYPE_EVENT], [TYPE_TUTORIAL], [TYPE_WEEKLY], [TYPE_DAILY, TYPE_RANDOM]];

    public KyTweenTarget m_twTarget = new();
    public KyUguiTweenGroupList m_twGroupList = new();

    /// <summary>The content of a scroll view.</summary>
    public Transform m_tfContentsRoot = null!;
    public SceneObject m_goNoMission = null!;

    /// <summary>The way into another match. A competition calls its players into the next one by itself.</summary>
    public SceneObject m_goRematch = null!;

    private readonly List<KyBattleGuiResultRewardCell> m_rewardCellList = [];

    /// <summary>None until the missions' texts have come, or failed to.</summary>
    private YbStateTableTask<EState, EEvent>? m_stateTableTask;
    private EWindowState m_windowState;

    public enum EState { Exception, Empty, Setup, WaitMyTurn, Running, EndMyTurn, Ignore }

    public enum EEvent { Rematch, EndSetup, StartMyTurn, EndMyTurn }

    public enum EWindowState { Close, Opening, Open, Closing }

    /// <returns>false: not yet; ask again</returns>
    public static bool Open()
    {
        // The instance may be missing, or its table not yet built while the texts load. True says
        // only that the event was raised; whether the window has finished opening is for IsOpen.
        if (!IsValid || Instance.m_stateTableTask is not { } states) return false;
        states.TransitionState(EEvent.StartMyTurn);
        return true;
    }

    public static bool IsComplete() => IsValid && Instance.m_stateTableTask?.GetCurrentState() == EState.Empty;
    public static bool IsReadyStartSequence() => IsValid && Instance.m_stateTableTask?.GetCurrentState() == EState.WaitMyTurn;
    /// <summary>
    /// Without an instance this is true, unlike the two questions above, so a caller that waits for
    /// the window is not held up by one that does not exist.
    /// </summary>
    public static bool IsOpen() => !IsValid || Instance.m_windowState == EWindowState.Open;

    public void OnButtonHome() => Leave(wantsRematch: false);
    public void OnButtonRematch() => Leave(wantsRematch: true);

    /// <summary>Missions of another kind than the listed ones are left out.</summary>
    internal static List<KyBattleGuiResultRewardDetail> DetailsOf(IEnumerable<Mission> missions)
    {
        // Of gives null for a mission that cannot be shown, and OfType drops the nulls.
        List<KyBattleGuiResultRewardDetail> known =
            [.. missions.Select(KyBattleGuiResultRewardDetail.Of).OfType<KyBattleGuiResultRewardDetail>()];
        List<KyBattleGuiResultRewardDetail> listed = [];
        foreach (MASTER_MISSION_ID[] part in s_parts)
        {
            // Marks where this part begins. With 2 event, no tutorial and 3 weekly missions,
            // entries 0 and 2 get IsTop; the tutorial part adds nothing and so marks nothing.
            int top = listed.Count;
            // Each type is sorted by itself, so the order of the types within a part holds. A
            // detail with a random row reports TYPE_DAILY and is therefore gathered and sorted
            // with the daily ones.
            foreach (MASTER_MISSION_ID type in part) listed.AddRange(known.Where(detail => detail.IsMissionType((int)type)).SortMission());
            if (listed.Count > top) listed[top].IsTop = true;
        }
        return listed;
    }

    protected override void CreationStep()
    {
        // An error builds the table too. Without a table Open would return false for good, and a
        // caller that asks again would never get on.
        if (CheckInstance())
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MISSION).Subscribe(_ => BuildStates(), _ => BuildStates()).BindTo(this);
    }

    protected override void StartStep()
    {
        m_twTarget.Initialize(aIsDisableTarget: true);
        m_twGroupList.Initialize();
        m_twGroupList.TweenGroupList![OpeningGroup].RegistTweenListEndCallback(() =>
        {
            // A button can leave while the window is still opening. Closing is then already set,
            // and the late end of the opening tweens must not turn it back to Open.
            if (m_windowState == EWindowState.Opening) m_windowState = EWindowState.Open;
            ScrollToTop();
        });
        Transform.LocalScale = Vector3.One;
    }

    protected override void FrameStep()
    {
        // Holds the list at its top only while the window opens; later this would override the
        // player's own scrolling.
        if (m_windowState == EWindowState.Opening) ScrollToTop();
        // The back key waits for Open, while the buttons work as soon as the table is in Running.
        if (m_windowState == EWindowState.Open && YbUtility.IsPushAndroidBackKey()) OnButtonHome();
    }

    private static List<Mission> Missions()
    {
        // A battle result gives its own missions. Without one, a previous scene's name means that
        // nothing is listed; only a scene that was opened first gets samples, with the ids 990000
        // to 990014.
        if (KyBattleGuiController.GetBattleResult() is { } result) return result.missionResults;
        if (KySceneManager.Instance.GetPrevSceneName().Length > 0) return [];
        return [.. Enumerable.Range(FirstSampleMission, SampleMissions).Select(SampleMission)];
    }

    private static Mission SampleMission(int id)
    {
        // The upper bound is exclusive, hence the + 1: a goal of 5 gives 0 to 5. Total and add are
        // equal, so the progress before the battle comes out as 0.
        int done = KyMasterDataMission.GetRecordById(id) is { } row ? Randoms.Range(0, row.param0 + 1) : 0;
        return new Mission { missionType = Mission.Type.PERSONAL, missionId = id, total = done, add = done };
    }

    private void BuildStates()
    {
        var states = m_stateTableTask = new YbStateTableTask<EState, EEvent>(EState.Exception, EState.Ignore);
        states.RegistStateTransition(EState.Setup, EEvent.EndSetup, EState.WaitMyTurn);
        states.RegistStateTransition(EState.WaitMyTurn, EEvent.StartMyTurn, EState.Running);
        states.RegistStateTransition(EState.Running, EEvent.EndMyTurn, EState.Empty);
        states.RegistStateTransition(EState.Empty, EEvent.Rematch, EState.Setup);
        states.RegistStateTask(EState.Setup, () => states.TransitionState(EEvent.EndSetup), null, null, null);
        states.RegistStateTask(EState.Running, BeginTurn, null, null, EndTurn);
        // Comes after the registrations, because the Setup task raises EndSetup and needs its
        // transition to be there.
        states.SetInitialState(EState.Setup);
    }

    private void BeginTurn()
    {
        List<KyBattleGuiResultRewardDetail> details = DetailsOf(Missions());
        // Set before the load, so that the callback at the end of the opening tweens finds the
        // state it checks for.
        m_windowState = EWindowState.Opening;
        m_goRematch.SetActive(!KyBattleController.IsCompeBattle);
        m_twTarget.SetIsTargetActive(true);
        ObservableResources.LoadAsset<SceneObject>(RESOURCE_PATH_REWARD_CELL)
            .Subscribe(template => Show(details, template), _ => Show(details, null))
            .BindTo(this);
    }

    /// <param name="template">none: the window opens empty, so that it can be left</param>
    private void Show(List<KyBattleGuiResultRewardDetail> details, SceneObject? template)
    {
        if (template != null) details.ForEach(detail => AddCell(template, detail));
        // Goes by the cells made, not by the details, so the sign also shows when the template
        // could not be loaded or its copies had no cell component.
        m_goNoMission.SetActive(m_rewardCellList.Count == 0);
        // The cells' streams are merged and cut after the first report, so the sound plays once
        // even if several cells report a mission.
        m_rewardCellList.Select(static cell => cell.OnMissionGet)
            .Merge()
            .Take(1)
            .Subscribe(static _ => KyAudioManager.ScriptOnlyPlayMissionClear())
            .BindTo(this);
        m_twGroupList.Play(OpeningGroup, true);
    }

    private void AddCell(SceneObject template, KyBattleGuiResultRewardDetail detail)
    {
        SceneObject made = Copy(template, m_tfContentsRoot);
        KyBattleGuiResultRewardCell? cell = made.GetComponent<KyBattleGuiResultRewardCell>();
        if (cell == null)
        {
            // A copy without the component cannot show a detail, so it is removed and not counted
            // as a cell.
            Destroy(made);
            return;
        }
        cell.SetInfo(detail);
        m_rewardCellList.Add(cell);
    }

    private void ScrollToTop()
    {
        ScrollView? view = m_tfContentsRoot.GetComponentInParent<ScrollView>();
        if (view != null) view.VerticalNormalizedPosition = 1;
    }

    private void Leave(bool wantsRematch)
    {
        // Only Running can be left, so a second press does nothing once the first has moved the
        // table on. The request is stored before the transition, so that it already stands when
        // IsComplete turns true.
        if (m_stateTableTask?.GetCurrentState() != EState.Running) return;
        KyGameStatus.Instance.SetIsRequestRematch(wantsRematch);
        m_stateTableTask.TransitionState(EEvent.EndMyTurn);
    }

    private void EndTurn()
    {
        m_windowState = EWindowState.Closing;
        m_twGroupList.Play(ClosingGroup, true);
    }
}
