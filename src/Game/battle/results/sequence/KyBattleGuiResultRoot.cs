/*
 * Runs the result sequence as a state table with a smaller step counter inside its Running state.
 * Setup passes straight on to WaitResultSequence, StartResultSequence starts the loading of the
 * panels, and the last answer to arrive starts Running. There RunStep opens a panel, waits until
 * it reports that it is complete, and moves to the next step, until LeavingStep changes the scene.
 * Other code drives the table only through the static methods, which all go through Raise.
 */
namespace Vandrix;

/// <summary>Leads from the score board through the panels of rank, radar and missions, and then out of the battle.</summary>
public sealed class KyBattleGuiResultRoot : Singleton<KyBattleGuiResultRoot>
{
    private const string RESOURCE_PATH_RESULT_PLAYER_INFO = "ui/battle/results/ResultBattleRank";
    private const string RESOURCE_PATH_RESULT_RADER_GRAPH = "ui/battle/results/ResultRadarGraph";
    private const string RESOURCE_PATH_RESULT_REWARD_INFO = "ui/battle/results/ResultRewardInfoRoot";
    /// <summary>
    /// The values must stay consecutive and in the order of showing, because RunStep reaches the
    /// next step by adding 1.
    /// </summary>
    private const int RankStep = 0, RadarStep = 1, RewardStep = 2, LeavingStep = 3;

    private readonly YbStateTableTask<EState, EEvent> m_stateTableTask = new(EState.Exception, EState.Ignore);
    private int m_resultStep;

    /// <summary>The step's panel has been opened.</summary>
    private bool m_isStartRequest;

    public enum EState { Exception, Empty, Setup, WaitResultSequence, Loading, Running, Ignore }

    public enum EEvent { Rematch, EndSetup, StartResultSequence, EndLoading, EndResultSequence, EndBattle }

    public static bool StartResultSequence() => Raise(EEvent.StartResultSequence);
    public static bool Rematch() => Raise(EEvent.Rematch);
    public static bool EndBattle() => Raise(EEvent.EndBattle);

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_stateTableTask.RegistStateTransition(EState.Setup, EEvent.EndSetup, EState.WaitResultSequence);
        m_stateTableTask.RegistStateTransition(EState.WaitResultSequence, EEvent.StartResultSequence, EState.Loading);
        m_stateTableTask.RegistStateTransition(EState.Loading, EEvent.EndLoading, EState.Running, EEvent.EndResultSequence, EState.Empty);
        m_stateTableTask.RegistStateTransition(EState.Running, EEvent.EndResultSequence, EState.Empty);
        m_stateTableTask.RegistStateTransition(EState.Empty, EEvent.Rematch, EState.Setup);
        // Setup ends itself on entry, so both the first start and a rematch from Empty come to
        // rest in WaitResultSequence.
        m_stateTableTask.RegistStateTask(EState.Setup, () => Raise(EEvent.EndSetup), null, null, null);
        m_stateTableTask.RegistStateTask(EState.Loading, LoadPanels, null, null, null);
        m_stateTableTask.RegistStateTask(EState.Running, ChooseFirstStep, null, _ => RunStep(), null);
        m_stateTableTask.SetInitialState(EState.Setup);
    }

    protected override void FrameStep() => m_stateTableTask.Update(KyGameTimer.Game.deltaTime);

    /// <summary>
    /// The answer tells only whether there is an instance to receive the event, not whether the
    /// current state had a transition for it.
    /// </summary>
    private static bool Raise(EEvent happened)
    {
        if (IsValid) Instance.m_stateTableTask.TransitionState(happened);
        return IsValid;
    }

    private static void Leave()
    {
        KyBattleGuiController.AdaptBattleResultToUserData();
        Scenes.UnloadUnusedAssets();
        KyBattleUtility.CloseChat();
        KyBattleUtility.ChangeSceneWithCloseTransition(KySceneNameDefine.Main, isShowTips: true, isReturnLobby: true);
    }

    /// <summary>A panel that cannot be loaded is left out.</summary>
    private void LoadPanels()
    {
        string[] paths = [RESOURCE_PATH_RESULT_PLAYER_INFO, RESOURCE_PATH_RESULT_RADER_GRAPH, RESOURCE_PATH_RESULT_REWARD_INFO];
        // The loads run side by side and may end in any order; failures count too, as otherwise
        // one missing panel would keep the sequence in Loading.
        int arrived = 0;
        foreach (string path in paths) ObservableResources.LoadAsset<SceneObject>(path).Subscribe(Arrive, _ => Arrive(null)).BindTo(this);

        void Arrive(SceneObject? template)
        {
            if (template != null) Copy(template, Transform);
            // With three paths only the third arrival raises the event, after its own panel has
            // been copied, so Running finds all the panels that could be loaded.
            if (++arrived == paths.Length) Raise(EEvent.EndLoading);
        }
    }

    private void ChooseFirstStep()
    {
        // Custom, event and compe battles have no rank step and begin with the radar.
        bool isRanked = !(KyGameUtility.IsCustomBattle() || KyBattleController.IsEventBattle || KyBattleController.IsCompeBattle);
        m_resultStep = isRanked ? RankStep : RadarStep;
        m_isStartRequest = false;
        Scenes.UnloadUnusedAssets();
    }

    private void RunStep()
    {
        // Opening and asking take place in different frames, so a panel has left the Complete
        // state of an earlier showing before IsStepOver looks at it.
        if (!m_isStartRequest) m_isStartRequest = BeginStep();
        else if (IsStepOver())
        {
            // A normal battle goes 0, 1, 2, 3, an event battle 1, 2, 3, and a custom battle 1, 3,
            // without the reward panel.
            m_resultStep = m_resultStep == RadarStep && KyGameUtility.IsCustomBattle() ? LeavingStep : m_resultStep + 1;
            m_isStartRequest = false;
        }
    }

    /// <returns>false: its panel is not ready yet</returns>
    private bool BeginStep()
    {
        switch (m_resultStep)
        {
            case RankStep:
                KyBattleGuiResultBattleRank.Open();
                return true;
            case RadarStep:
                KyBattleGuiResultRadarGraph.Open();
                return true;
            case RewardStep:
                // A false from Open leaves m_isStartRequest false, so RunStep tries again in the
                // next frame. A panel that does not exist counts as begun, and IsStepOver then
                // passes over it.
                return !KyBattleGuiResultRewardInfo.IsValid || KyBattleGuiResultRewardInfo.Open();
            default:
                Leave();
                return true;
        }
    }

    /// <summary>
    /// A missing panel counts as over, so the sequence cannot hang on it. The leaving step never
    /// is, which keeps Leave from running again in later frames.
    /// </summary>
    private bool IsStepOver() => m_resultStep switch
    {
        RankStep => !KyBattleGuiResultBattleRank.IsValid || KyBattleGuiResultBattleRank.IsComplete(),
        RadarStep => !KyBattleGuiResultRadarGraph.IsValid || KyBattleGuiResultRadarGraph.IsComplete(),
        RewardStep => !KyBattleGuiResultRewardInfo.IsValid || KyBattleGuiResultRewardInfo.IsComplete(),
        _ => false,
    };
}
