/*
 * Runs the stamp window of one side of the battle screen through a table of states. A press on a
 * trigger and the chat's key both open a tab through OnButtonChatTrigger, which fills the slots
 * and raises RequestOpen. Entering Opening or Closing plays the slide, and the end of the tween
 * raises the event that completes it. The table is built in _onAwake and gets its first state in
 * _onStart. m_stampTabId ties together the slots' contents, the marked trigger and the tab that
 * the key opens next.
 */
namespace Vandrix;

/// <summary>A trigger for each tab of stamps, and the window that shows one tab.</summary>
public sealed partial class KyBattleGuiChat : YbComponent
{
    private const int NoTab = -1;

    public KyTweenTarget m_twTarget = new();
    public KyUguiTweenGroup m_twGroup = new();
    public SceneObject m_goStampWindow = null!;
    public KyBattleGuiChatElement[] m_chatElementList = [];
    public Color m_colGreeting = Color.White;

    /// <summary>By the tab's id.</summary>
    public KyBattleGuiChatTrigger[] m_chatTrigger = [];

    /// <summary>Of the window; on while a key has opened it.</summary>
    public FocusArea m_focusArea = null!;

    /// <summary>Where it stands after the end, clear of the score board.</summary>
    public float m_resultHeight = 1660;

    private readonly YbStateTableTask<EStateStampWindow, EEventStampWindow> m_stateTableTaskStampWindow =
        new(EStateStampWindow.Exception, EStateStampWindow.Ignore);
    /// <summary>
    /// The tab whose stamps the slots hold. NoTab makes the next InitializeChatElement fill them
    /// again, even for the same tab.
    /// </summary>
    private int m_stampTabId = NoTab;

    /// <summary>In the last frame.</summary>
    private Selectable? m_focus;

    private enum EStateStampWindow { Exception, Setup, Close, Opening, Open, Closing, Ignore }

    private enum EEventStampWindow { EndSetup, RequestOpen, CompleteOpen, RequestClose, CompleteClose, Rematch, EndBattle }

    /// <summary>
    /// IsOpen is asked as well, because Rematch and EndBattle shut the window without turning the
    /// focus area off.
    /// </summary>
    public bool HasKeys => IsActiveAndEnabled && IsOpen() && m_focusArea.Enabled;

    private static bool IsUnwanted => KyBattleController.IsReplayOrSpectate() || KyBattleController.IsTutorial();
    private EStateStampWindow State => m_stateTableTaskStampWindow.GetCurrentState();

    public bool IsOpen() => State is EStateStampWindow.Opening or EStateStampWindow.Open;
    public void SetIsActive(bool aIsActive) => SceneObject.SetActive(aIsActive && !IsUnwanted);
    public void Rematch() => Raise(EEventStampWindow.Rematch);
    public void EndBattle() => Raise(EEventStampWindow.EndBattle);
    public void OnButtonClose() => CloseStampWindow();
    public KyBattleGuiChatTrigger? GetTrigger(int aIndex) => m_chatTrigger.ElementAtOrDefault(aIndex);

    public void SetIsShowTriggerAll(bool aIsShow)
    {
        foreach (KyBattleGuiChatTrigger trigger in m_chatTrigger) trigger.SetIsShow(aIsShow);
    }

    public void SetIsShowTrigger(int aIndex, bool aIsShow)
    {
        if (aIndex >= 0 && aIndex < m_chatTrigger.Length) m_chatTrigger[aIndex].SetIsShow(aIsShow);
    }

    public void SetCooldownTrigger()
    {
        foreach (KyBattleGuiChatTrigger trigger in m_chatTrigger) trigger.SetCooldown();
    }

    public bool OnButtonChatTrigger(int aTabId)
    {
        if (KyBattleController.IsReplayOrSpectate()) return false;
        if (aTabId == m_stampTabId && IsOpen()) CloseStampWindow();
        else
        {
            m_stampTabId = NoTab;           // what was filled in while the battle loaded may lack its texts
            InitializeChatElement(aTabId, (EGroupId)KyBattlePlayerManager.GetBattlePlayerOwnerGroupId());
            OpenStampWindow();
        }
        // The marks come last, because they are worked out from the state and the tab that have
        // just changed.
        MarkTriggers();
        return true;
    }

    public bool OpenStampWindow()
    {
        if (KyBattleController.IsReplayOrSpectate()) return false;
        Raise(EEventStampWindow.RequestOpen);
        return true;
    }

    public bool CloseStampWindow()
    {
        if (IsUnwanted) return false;
        Raise(EEventStampWindow.RequestClose);
        m_stampTabId = NoTab;
        m_focusArea.Enabled = false;
        MarkTriggers();
        return true;
    }

    /// <summary>
    /// A remark from the window counts only while the window is open; one from elsewhere goes on to
    /// the message manager regardless. The triggers pause even if the manager did not show it, and
    /// the window is told to close in either case.
    /// </summary>
    public void Remark(int aTextId, bool aIsOwner, int aUserId, bool isChatWindowsInput)
    {
        if (IsOpen() || !isChatWindowsInput)
        {
            KyBattleGuiPeluChatMessageManager.Remark(aTextId, aIsOwner, aUserId, null);
            SetCooldownTrigger();
        }
        CloseStampWindow();
    }

    /// <summary>
    /// Touches only the slots whose look differs from their stamp's timer. This also puts right a
    /// slot that has just taken over another tab's stamp, since SetupMessage leaves the old
    /// cool-down flag alone.
    /// </summary>
    public void UpdateElementCooldown()
    {
        foreach (KyBattleGuiChatElement slot in m_chatElementList)
            if (slot.IsCooldown != KyBattleGuiChatManager.IsElementCooldown(slot.ChatId)) slot.SetCooldown(!slot.IsCooldown);
    }

    protected override void _onAwake()
    {
        BuildStateTable();
        // One callback serves both directions, so the state has to tell which slide has ended.
        m_twGroup.RegistTweenListEndCallback(() =>
            Raise(State == EStateStampWindow.Closing ? EEventStampWindow.CompleteClose : EEventStampWindow.CompleteOpen));
    }

    protected override void _onStart()
    {
        if (IsUnwanted)
        {
            SetIsActive(false);
            return;
        }
        KyConfigMenueWindow.RegistOnExitCallback(() => SetIsActive(false));
        // Setup goes on to Close at once, and EnterClose then hides the window.
        m_stateTableTaskStampWindow.SetInitialState(EStateStampWindow.Setup);
        Raise(EEventStampWindow.EndSetup);
    }

    protected override void FrameStep()
    {
        if (KyBattleGuiController.IsResultSequenceRunning())
        {
            // Only people are worth a last word.
            SetIsActive(KyBattleController.IsMulti());
            ((RectTransform)Transform).SetAnchoredY(m_resultHeight);
        }
        // On a pad the same button leads to the stamp on the left, where there is one.
        bool hasMoved = m_focus != null && Focus.Current != m_focus;
        // Null while the keys do not rule the window, so the press that opens it is not taken for
        // a move of the focus.
        m_focus = HasKeys ? Focus.Current : null;
        // Back is asked for only while the window is open, so that otherwise this chat does not
        // take the press.
        if (IsOpen() && Bindings.Take(Command.Back)) CloseStampWindow();
        else if (Bindings.WasPressed(Command.Chat) && !hasMoved) TurnTab();
    }

    /// <summary>The chat's key opens one tab after the other, and closes the last.</summary>
    private void TurnTab()
    {
        // With two tabs, the presses give 0 from a closed window, then 1, then 2, which equals the
        // length and closes it. The test for the end must come before the array is indexed.
        int next = IsOpen() ? m_stampTabId + 1 : 0;
        // A trigger that is hidden, sliding or pausing lets the key go by. The focus area comes on
        // only if OnButtonChatTrigger accepts the tab, which it does not in a replay.
        if (next == m_chatTrigger.Length) CloseStampWindow();
        else if (m_chatTrigger[next].IsUsable) m_focusArea.Enabled = OnButtonChatTrigger(next);
    }

    private void MarkTriggers()
    {
        for (int tab = 0; tab < m_chatTrigger.Length; tab++) m_chatTrigger[tab].SetIsSelect(IsOpen() && tab == m_stampTabId);
    }

    private void Raise(EEventStampWindow windowEvent) => m_stateTableTaskStampWindow.TransitionState(windowEvent);

    /// <summary>
    /// Each Row gives the target, the event and then the states that it may leave. A request during
    /// a slide turns it round: RequestOpen leads from Closing to Opening, and RequestClose from
    /// Opening to Closing.
    /// </summary>
    private void BuildStateTable()
    {
        Row(EStateStampWindow.Close, EEventStampWindow.EndSetup, EStateStampWindow.Setup);
        Row(EStateStampWindow.Opening, EEventStampWindow.RequestOpen, EStateStampWindow.Close, EStateStampWindow.Closing);
        Row(EStateStampWindow.Ignore, EEventStampWindow.RequestOpen, EStateStampWindow.Opening, EStateStampWindow.Open);
        Row(EStateStampWindow.Open, EEventStampWindow.CompleteOpen, EStateStampWindow.Opening);
        Row(EStateStampWindow.Ignore, EEventStampWindow.CompleteOpen, EStateStampWindow.Open);
        Row(EStateStampWindow.Closing, EEventStampWindow.RequestClose, EStateStampWindow.Opening, EStateStampWindow.Open);
        // Remark closes the window even when it is shut already, so this request needs a row for
        // Close too.
        Row(EStateStampWindow.Ignore, EEventStampWindow.RequestClose, EStateStampWindow.Close, EStateStampWindow.Closing);
        Row(EStateStampWindow.Close, EEventStampWindow.CompleteClose, EStateStampWindow.Closing);
        // Both events go straight to Close from the states in which the window shows, without a
        // slide.
        foreach (EEventStampWindow stop in (EEventStampWindow[])[EEventStampWindow.Rematch, EEventStampWindow.EndBattle])
        {
            Row(EStateStampWindow.Close, stop, EStateStampWindow.Opening, EStateStampWindow.Open, EStateStampWindow.Closing);
            Row(EStateStampWindow.Ignore, stop, EStateStampWindow.Close);
        }
        m_stateTableTaskStampWindow.RegistStateTask(EStateStampWindow.Close, EnterClose, null, null, null);
        m_stateTableTaskStampWindow.RegistStateTask(EStateStampWindow.Opening, () => Slide(true), null, null, null);
        m_stateTableTaskStampWindow.RegistStateTask(EStateStampWindow.Closing, () => Slide(false), null, null, null);

        void Row(EStateStampWindow to, EEventStampWindow by, params EStateStampWindow[] from)
        {
            foreach (EStateStampWindow state in from) m_stateTableTaskStampWindow.RegistStateTransition(state, by, to);
        }
    }

    /// <summary>
    /// Resets the tweens as well as hiding the window, because a rematch or the end of the battle
    /// can lead here in the middle of a slide.
    /// </summary>
    private void EnterClose()
    {
        m_twTarget.Initialize(aIsDisableTarget: false);
        m_twGroup.Initialize();
        m_goStampWindow.SetActive(false);
    }

    /// <summary>
    /// The window has to be active in both directions, as it is still seen while it slides out.
    /// EnterClose hides it afterwards.
    /// </summary>
    private void Slide(bool isOpening)
    {
        m_twGroup.Play(isOpening);
        m_goStampWindow.SetActive(true);
    }
}
