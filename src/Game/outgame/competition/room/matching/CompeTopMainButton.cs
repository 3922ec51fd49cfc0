using System.Reactive;
using System.Reactive.Linq;
using common;
using static common.CompetitionState;
using static Main.Competition.CompeTopMainButton.EActionButtonType;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>
/// The room's large button: into the competition and out of it while it takes players, and into the queue for its battles and out of it.
/// </summary>
public sealed partial class CompeTopMainButton : Component
{
    public CompeTopPushManager m_pushManager = null!;
    public CompeTopMatchingManager m_matchingManager = null!;
    public CompeTopTabMenu m_tabMenu = null!;
    public CompeTopEntryCircle m_entryCircle = null!;

    /// <summary>Lie in the same place; one of them is shown.</summary>
    public Button m_btnAction = null!, m_btnCancel = null!;
    public TextLabel m_txtBtnAction = null!, m_txtBtnCancel = null!;

    /// <summary>Of the action, and of the one that cannot be undone.</summary>
    public ButtonLook m_actionLook = new(), m_dissolveLook = new();
    public Color m_actionTextColor, m_dissolveTextColor;

    /// <summary>Shown while the player can join.</summary>
    public SceneObject[] m_joinBtnEffect = [];

    private CompeTopState m_state = null!;
    private IDisposable? m_actionBtnDisposable;

    public enum EActionButtonType { Entry, CancelEntry, Dissolve, Matching, CancelMatching, InactiveMatching }

    private CompetitionRoom Room => m_state.RoomInfo!;
    private static CompeTopView View => CompeMenuManager.Instance.TopView;

    public void UpdateView(CompeTopState aState)
    {
        m_state = aState;
        if (aState.RoomInfo is { } room && ActionOf(room) is { } action) _setupActionBtn(action);
    }

    protected override void DestructionStep() => m_actionBtnDisposable?.Dispose();

    private EActionButtonType? ActionOf(CompetitionRoom room) => room.competitionState switch
    {
        STATE_RECRUIT => room.IsOwner() ? Dissolve : room.isJoined ? CancelEntry : Entry,
        STATE_BATTLE when room.isJoined && !room.IsOwnerAndDontBattle() =>
            m_matchingManager.IsDisplayMatching() ? CancelMatching : Matching,
        STATE_BATTLE or STATE_AGGREGATE or STATE_FINISH => InactiveMatching,
        _ => null,
    };

    private void _setupActionBtn(EActionButtonType action)
    {
        (TEXT_ID_MAIN caption, Action? act) = action switch
        {
            Entry => (TX_COMPE_TOP_BUTTON_JOIN, Join),
            CancelEntry => (TX_COMPE_TOP_BUTTON_CANCEL_JOIN, AskToCancelJoin),
            Dissolve => (TX_COMPE_TOP_BUTTON_DISSOLVE, AskToDissolve),
            Matching => (TX_COMPE_TOP_BUTTON_BATTLE_ON, StartMatching),
            CancelMatching => (TX_COMPE_TOP_BUTTON_BATTLE_OFF, StopMatching),
            _ => (TX_COMPE_TOP_BUTTON_BATTLE_ON, (Action?)null),
        };
        bool isCancel = action is CancelEntry or CancelMatching;
        Button button = isCancel ? m_btnCancel : m_btnAction;
        (isCancel ? m_txtBtnCancel : m_txtBtnAction).Text = KyMasterDataText.GetText(caption);
        m_actionBtnDisposable?.Dispose();
        m_actionBtnDisposable = act is null ? null : button.OnClickUnique(_ => act());
        m_btnAction.Interactable = act is not null;
        (action == Dissolve ? m_dissolveLook : m_actionLook).PutOn(m_btnAction);
        m_txtBtnAction.Color = action == Dissolve ? m_dissolveTextColor : m_actionTextColor;
        foreach (SceneObject decoration in m_joinBtnEffect) decoration.SetActive(action == Entry);
        m_btnCancel.SceneObject.SetActive(isCancel);
        m_btnAction.SceneObject.SetActive(!isCancel);
    }

    /// <summary>Why the player is not queued, the manager has told him.</summary>
    private void StartMatching() => m_matchingManager.Entry(0).Subscribe(isQueued =>
    {
        if (!isQueued) return;
        CompeWatchInfo watched = m_state.WatchInfo;
        if (watched.State == ECompeWatchState.SelectedWait) watched.State = ECompeWatchState.SelectedOnlyDisplay;
        Tell(TX_COMPE_TOP_MATCHING_START);
    }, static _ => { }).BindTo(this);

    /// <summary>Whoever has chosen a player to watch goes over to that.</summary>
    private void StopMatching()
    {
        IObservable<Unit> stop = m_state.WatchInfo.State == ECompeWatchState.SelectedOnlyDisplay
            ? m_matchingManager.Watch(0).Do(KeepWatching).AsUnit()
            : m_matchingManager.Stop(false);
        stop.Subscribe(static _ => Tell(TX_COMPE_TOP_MATCHING_STOP), static _ => { }).BindTo(this);
    }

    private void KeepWatching(bool isWatching)
    {
        if (isWatching) m_state.WatchInfo.State = ECompeWatchState.SelectedWait;
    }

    private static void Tell(TEXT_ID_MAIN text) => MainUtility.Tell(TX_COMPE_TITLE, text);
}
