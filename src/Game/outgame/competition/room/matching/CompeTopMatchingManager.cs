using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using common;
using Main.CacheData;
using Main.Windows;
using static Main.Competition.CompeTopMatchingManager.EMatchingState;
using static Vandrix.vdx_Param_All_ID;

namespace Main.Competition;

/// <summary>
/// Keeps the player in the queue for the competition's battles, or among those who wait to watch one, for as long as he wants it and
/// the room is shown. The server makes the battles of those who are queued.
/// </summary>
public sealed partial class CompeTopMatchingManager : Component
{
    public CompeTopMatchingEffect m_matchingEffect = null!;
    public CompeTopMainButton m_compeMainButton = null!;

    /// <summary>The wait before a request, the request that takes the player out, and the wait before he is entered again.</summary>
    private readonly SerialDisposable m_disposableWaitEntry = new(), m_disposableLeave = new(), m_disposableWaitMatch = new();
    private readonly Place m_battles, m_seats;
    private CompeTopState m_state = new();
    private EMatchingState m_currentState;

    public CompeTopMatchingManager()
    {
        m_battles = new Place(
            EMatchingState.Entry, RequestEntry, WaitEntry, PauseEntry, RequestPauseEntry,
            () => CompeUtility.EntryCompeBattle(Room!), static roomId => CompeUtility.LeaveCompeBattle(roomId));
        m_seats = new Place(
            EMatchingState.Watch, RequestWatch, WaitWatch, PauseWatch, RequestPauseWatch,
            () => CompeUtility.EntryCompeWatch(Room!, m_state.WatchInfo.UserId), static roomId => CompeUtility.LeaveCompeWatch(roomId));
    }

    public enum EMatchingState
    {
        Init, Stop, RequestStop,
        Entry, RequestEntry, WaitEntry, PauseEntry, RequestPauseEntry,
        Watch, RequestWatch, WaitWatch, PauseWatch, RequestPauseWatch,
    }

    private CompetitionRoom? Room => m_state.RoomInfo;
    private bool IsBattlePhase => Room?.competitionState == CompetitionState.STATE_BATTLE;

    public bool IsDisplayMatching() => m_battles.IsShownFor(m_currentState);
    public bool IsDisplayWatch() => m_seats.IsShownFor(m_currentState);
    public bool IsEntryState() => m_currentState == EMatchingState.Entry;

    /// <summary>Enters the player by itself a moment after the room has opened among the battles. One value, before that.</summary>
    public IObservable<Unit> Init(CompeTopState aState, bool aIsReturnFromBattle) => Observable.Defer(() =>
    {
        m_state = aState;
        m_disposableWaitEntry.Disposable = null;
        _changeState(EMatchingState.Init);
        if (!IsBattlePhase)
        {
            aState.WatchInfo.Clear();
            return Observable.Return(Unit.Default);
        }
        KyMasterDataAllRecord waits = KyMasterDataAll.GetRequired(COMPE_UI_WAIT_TIME);
        float wait = aIsReturnFromBattle ? waits.param5 : waits.param1;
        return (aState.WatchInfo.State == ECompeWatchState.SelectedWait ? Watch(wait) : Entry(wait)).AsUnit();
    });

    /// <summary>Queues the player for battles. One value: whether he is queued by now.</summary>
    /// <param name="aWaitSecond">0: at once</param>
    public IObservable<bool> Entry(float aWaitSecond) => Observable.Defer(() =>
    {
        if (!_canEntry() || !m_battles.CanBeEnteredFrom(m_currentState, m_seats)) return Observable.Return(false);
        if (_checkRegulation(Room!.regulationList)) return Enter(m_battles, aWaitSecond);
        // Who waits to watch goes on waiting.
        if (m_currentState is not (EMatchingState.Watch or WaitWatch)) _changeState(EMatchingState.Stop);
        return Observable.Return(false);
    });

    /// <summary>Lets the player wait for the next battle of whom he has chosen to watch.</summary>
    public IObservable<bool> Watch(float aWaitSecond) => Observable.Defer(() =>
        _canWatch() && m_seats.CanBeEnteredFrom(m_currentState, m_battles) ? Enter(m_seats, aWaitSecond) : Observable.Return(false));

    /// <summary>The server has taken the player out.</summary>
    public void OnServerCancelMatching()
    {
        m_disposableWaitEntry.Disposable = null;
        _changeState(EMatchingState.Stop);
    }

    /// <summary>Nothing happens by itself any more, and nobody waits for an answer.</summary>
    public void Dispose()
    {
        m_disposableWaitEntry.Disposable = null;
        m_disposableLeave.Disposable = null;
        m_disposableWaitMatch.Disposable = null;
        if (IsAsking) m_currentState = EMatchingState.Stop;
        Drop();
    }

    protected override void CreationStep() => m_matchingEffect.Stop();
    protected override void DestructionStep() => Dispose();

    private bool _canWatch() => Room is { isJoined: true } && IsBattlePhase;
    private bool _canEntry() => _canWatch() && !Room.IsOwnerAndDontBattle();

    /// <returns>false, after a window has told why, when the player's main deck or hero breaks a rule</returns>
    private static bool _checkRegulation(BattleRegulationList? rules)
    {
        List<BattleRegulation.RegulationType> broken = MainUtility.CheckRegulation(rules?.regulations ?? []);
        if (broken.Count > 0) BattleRegulationConfirm.Show(rules, broken, isCompe: true);
        return broken.Count == 0;
    }

    private void _changeState(EMatchingState state)
    {
        EMatchingState before = m_currentState;
        m_currentState = state;
        if (state != before)
        {
            if (IsDisplayMatching()) m_matchingEffect.PlayBattleMatching();
            else if (IsDisplayWatch()) m_matchingEffect.PlayWatchMatching();
            else m_matchingEffect.Stop();
            m_compeMainButton.UpdateView(m_state);
        }
        m_disposableWaitMatch.Disposable = state is EMatchingState.Entry or EMatchingState.Watch
            ? Streams.Timer(KyMasterDataAll.GetRequired(COMPE_UI_WAIT_TIME).param6).Subscribe(_ => Renew())
            : null;
    }

    /// <summary>A place in a queue lasts only for a while.</summary>
    private void Renew()
    {
        Place? place = m_currentState == EMatchingState.Entry && _canEntry() ? m_battles
            : m_currentState == EMatchingState.Watch && _canWatch() ? m_seats
            : null;
        if (place is null)
        {
            _changeState(EMatchingState.Stop);
            return;
        }
        (place == m_battles ? Entry(0) : Watch(0))
            .Subscribe(_ => _changeState(place.Queued), _ => _changeState(EMatchingState.Stop))
            .BindTo(this);
    }

    /// <summary>What a player is queued for, with the states on the way in and out.</summary>
    private sealed record Place(
        EMatchingState Queued,
        EMatchingState Asking,
        EMatchingState Waiting,
        EMatchingState Paused,
        EMatchingState Pausing,
        Func<IObservable<bool>> Ask,
        Func<int, IObservable<Unit>> Leave)
    {
        public bool IsShownFor(EMatchingState state) => state == Queued || state == Asking || state == Waiting;

        public bool CanBeEnteredFrom(EMatchingState state, Place other) =>
            state is EMatchingState.Init or EMatchingState.Stop
            || state == Queued || state == Paused
            || state == other.Queued || state == other.Waiting || state == other.Paused;
    }
}
