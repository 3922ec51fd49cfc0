/*
 * Runs the window through a state table. Open stores the attack and sends an event; from Close
 * this leads to the Open state, where Show fills the panel and the text and starts the opening
 * tween, whose end leads back to Close. EndBattle cuts this short: Dismiss stops that tween and
 * plays the closing one, whose end leads to Close as well. FrameStep updates the table only while
 * the battle runs.
 */
namespace Vandrix;

/// <summary>The window that tells the local player who has knocked out their hero, and how.</summary>
public sealed partial class KyBattleGuiKillPlayerInfoManager : Singleton<KyBattleGuiKillPlayerInfoManager>
{
    public KyTweenTarget m_twtgtWindow = new();

    /// <summary>The window stays for as long as it plays.</summary>
    public KyUguiTweenGroup m_twgrpOpen = new();

    /// <summary>Plays backwards when the battle ends.</summary>
    public KyUguiTweenGroup m_twgrpClose = new();
    public KyBattleGuiKillPlayerInfo m_killPlayerInfo = null!;
    public TextLabel m_detail = null!;

    private readonly YbStateTableTask<EState, EEvent> m_stblWindow = new(EState.Exception, EState.Ignore);
    private readonly List<Graphic> m_widgetList = [];
    private AttackParam m_attackParamLink;
    private bool m_isWeak;

    public enum EState { Exception, Empty, Setup, Close, Open, EndBattle, Ignore }

    public enum EEvent { EndSetup, Open, EndBattle, CloseComplete }

    /// <summary>A death that comes while the window is up is not shown.</summary>
    public static void Open(AttackParam aAttackParam, bool aIsWeak)
    {
        if (!IsValid) return;
        // The fields change even when the event is then ignored. A window that is up keeps its
        // text, since Show has already read them.
        Instance.m_attackParamLink = aAttackParam;
        Instance.m_isWeak = aIsWeak;
        Instance.m_stblWindow.TransitionState(EEvent.Open);
    }

    public static void EndBattle()
    {
        if (IsValid) Instance.m_stblWindow.TransitionState(EEvent.EndBattle);
    }

    public void _setWidgetEnable(bool aIsEnable)
    {
        // This switches the drawing of the graphics and not the window's active state, which
        // belongs to the state table. Graphics added after StartStep are not reached.
        foreach (Graphic graphic in m_widgetList) graphic.Enabled = aIsEnable;
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_twtgtWindow.Initialize(aIsDisableTarget: true);
        m_twgrpOpen.Initialize();
        m_twgrpClose.Initialize();
        BuildStates();
        m_twgrpOpen.RegistTweenListEndCallback(() => m_stblWindow.TransitionState(EEvent.CloseComplete));
        m_twgrpClose.RegistTweenListEndCallback(() => m_stblWindow.TransitionState(EEvent.CloseComplete));
    }

    /// <summary>
    /// The window can already be switched off here, so inactive children are included; otherwise
    /// its graphics would be missing from the list.
    /// </summary>
    protected override void StartStep() => GetComponentsInChildren(m_widgetList, includeInactive: true);

    protected override void FrameStep()
    {
        if (KyBattleUtility.IsBattleRunning()) m_stblWindow.Update(KyGameTimer.Game.deltaTime);
    }

    protected override void DestructionStep()
    {
        m_stblWindow.Dispose();
        m_widgetList.Clear();
        base.DestructionStep();
    }

    private void BuildStates()
    {
        // After the first state come pairs of an event and the state it leads to. Ignore as the
        // goal drops the event, so an EndBattle with the window closed does nothing.
        m_stblWindow.RegistStateTransition(EState.Setup, EEvent.EndSetup, EState.Close, EEvent.EndBattle, EState.Ignore);
        m_stblWindow.RegistStateTransition(EState.Close, EEvent.Open, EState.Open, EEvent.EndBattle, EState.Ignore);
        m_stblWindow.RegistStateTransition(
            EState.Open, EEvent.Open, EState.Ignore, EEvent.CloseComplete, EState.Close, EEvent.EndBattle, EState.EndBattle);
        m_stblWindow.RegistStateTransition(EState.EndBattle, EEvent.CloseComplete, EState.Close);
        m_stblWindow.RegistStateTask(EState.Setup, null, () => m_stblWindow.TransitionState(EEvent.EndSetup), null, null);
        m_stblWindow.RegistStateTask(EState.Close, () => m_twtgtWindow.SetIsTargetActive(false), null, null, null);
        m_stblWindow.RegistStateTask(EState.Open, Show, null, null, null);
        m_stblWindow.RegistStateTask(EState.EndBattle, Dismiss, null, null, null);
        m_stblWindow.SetInitialState(EState.Setup);
    }

    private void Show()
    {
        TEXT_ID_BATTLE? accident = AccidentOf(m_attackParamLink);
        // No accident means that AccidentOf has seen an owner, so the id can be read. An accident
        // passes 0, which clears and hides the killer's panel.
        m_killPlayerInfo.Setup(accident is null ? m_attackParamLink.owner!.m_Id : 0);
        m_detail.Text = accident is { } text ? KyMasterDataText.GetText(text) : _getDeathDetail(m_attackParamLink);
        m_twtgtWindow.SetIsTargetActive(true);
        m_twgrpOpen.Play(true);
    }

    private void Dismiss()
    {
        // The opening tween is stopped first: if it ran on, its end would send CloseComplete and
        // shut the window before the closing tween is through.
        m_twgrpOpen.Stop();
        m_twgrpClose.Play(false);
    }
}
