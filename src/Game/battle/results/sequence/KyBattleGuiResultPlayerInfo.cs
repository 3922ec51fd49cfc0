/*
 * Leads the experience panel through a state table: Setup, WaitMyTurn, Opening, Running, Closeing
 * and Empty. Open starts the turn, the Opening task calls Show, and the end callbacks of the
 * tweens raise EndOpen and EndClose. FrameStep updates the table with the game's time, which
 * drives Advance in Running. From Empty, Rematch leads back to Setup for another turn.
 */
namespace Vandrix;

/// <summary>A panel that fills the player's experience gauge entry by entry. No battle opens it, and its entries are made up.</summary>
public sealed partial class KyBattleGuiResultPlayerInfo : Singleton<KyBattleGuiResultPlayerInfo>
{
    private const int OpeningGroup = 0, ClosingGroup = 1;
    private const string SkipText = "スキップ", NextText = "次へ";

    public KyTweenTarget m_twTarget = new();
    public KyUguiTweenGroupList m_twGroupList = new();
    public TextLabel m_txtPlayerLevel = null!, m_txtExp = null!;
    public Image m_imgExpGauge = null!;
    public Button? m_btnNext;
    public TextLabel m_txtNextButton = null!;

    public KyTweenTarget m_twTargetLevelUp = new(), m_twTargetDescription = new(), m_twtgtButtonNav = new();
    public KyUguiTweenGroup m_twLevelUp = new(), m_twDescription = new(), m_twgrpButtonNavi = new();
    public TextLabel m_txtDescription = null!;
    public Ease m_easeGaugeUp = Ease.OutCubic;

    /// <summary>Seconds for each entry.</summary>
    public float m_durationGaugeUp = 1;

    private readonly YbStateTableTask<EState, EEvent> m_stateTableTask = new(EState.Exception, EState.Ignore);

    public enum EState { Exception, Empty, Setup, WaitMyTurn, Opening, Running, Closeing, EndMyTurn, Ignore }

    public enum EEvent { Rematch, EndSetup, StartMyTurn, EndOpen, EndMyTurn, EndClose }

    public static bool Open() => Raise(EEvent.StartMyTurn);
    public static bool Rematch() => Raise(EEvent.Rematch);
    public static bool IsReadyStartSequence() => IsValid && Instance.m_stateTableTask.GetCurrentState() == EState.WaitMyTurn;
    public static bool IsComplete() => IsValid && Instance.m_stateTableTask.GetCurrentState() == EState.Empty;

    public void OnButtonNext()
    {
        // A press while the gauge fills only jumps to the goal; the next one raises EndMyTurn. The
        // button's text changes along with this, in EndFilling.
        if (m_fillState == EExpFillState.Filling) EndFilling();
        else Raise(EEvent.EndMyTurn);
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_stateTableTask.RegistStateTransition(EState.Setup, EEvent.EndSetup, EState.WaitMyTurn);
        m_stateTableTask.RegistStateTransition(EState.WaitMyTurn, EEvent.StartMyTurn, EState.Opening);
        m_stateTableTask.RegistStateTransition(EState.Opening, EEvent.EndOpen, EState.Running);
        // Running takes two events: Open leads back to Opening, where Show starts afresh with new
        // entries, and the button leads on to Closeing.
        m_stateTableTask.RegistStateTransition(EState.Running, EEvent.StartMyTurn, EState.Opening, EEvent.EndMyTurn, EState.Closeing);
        m_stateTableTask.RegistStateTransition(EState.Closeing, EEvent.EndClose, EState.Empty);
        m_stateTableTask.RegistStateTransition(EState.Empty, EEvent.Rematch, EState.Setup);
        m_stateTableTask.RegistStateTask(EState.Setup, Setup, null, null, null);
        m_stateTableTask.RegistStateTask(EState.Opening, Show, null, null, null);
        m_stateTableTask.RegistStateTask(EState.Running, null, null, Advance, null);
        // The target is switched off on leaving Closeing, which EndClose brings about, so the
        // panel stays visible while the closing tweens play.
        m_stateTableTask.RegistStateTask(EState.Closeing, () => m_twGroupList.Play(ClosingGroup, true), null, null, () =>
            m_twTarget.SetIsTargetActive(false));
        m_twGroupList.TweenGroupList![OpeningGroup].RegistTweenListEndCallback(() => Raise(EEvent.EndOpen));
        m_twGroupList.TweenGroupList[ClosingGroup].RegistTweenListEndCallback(() => Raise(EEvent.EndClose));
        // One callback serves both directions; OnDescriptionMoved tells them apart by
        // m_descriptionState.
        m_twDescription.RegistTweenListEndCallback(OnDescriptionMoved);
    }

    protected override void StartStep()
    {
        // The Setup task raises EndSetup, so the transitions must already have been registered in
        // CreationStep.
        m_stateTableTask.SetInitialState(EState.Setup);
        Transform.LocalScale = Vector3.One;
    }

    protected override void FrameStep() => m_stateTableTask.Update(KyGameTimer.Game.deltaTime);

    private static bool Raise(EEvent happened)
    {
        // The returned value says that there is an instance, not that the event led anywhere from
        // the present state.
        if (IsValid) Instance.m_stateTableTask.TransitionState(happened);
        return IsValid;
    }

    private static void Play(KyTweenTarget target, KyUguiTweenGroup tweens)
    {
        // Setup has left the target disabled, so it is switched on before its tweens play.
        target.SetIsTargetActive(true);
        tweens.Play(true);
    }

    private void Setup()
    {
        // Runs at the start and again after Rematch, so the targets are disabled anew before each
        // turn. EndSetup is raised last, since it leads to WaitMyTurn, from which Open can start
        // the turn.
        foreach (KyTweenTarget target in new[] { m_twTarget, m_twTargetLevelUp, m_twTargetDescription, m_twtgtButtonNav })
            target.Initialize(aIsDisableTarget: true);
        m_twGroupList.Initialize();
        m_twLevelUp.Initialize();
        m_twDescription.Initialize();
        m_twgrpButtonNavi.Initialize();
        Raise(EEvent.EndSetup);
    }
}
