using System.Reactive;
using System.Reactive.Linq;
using Network.WebSocket;
using static Main.Competition.CompeTopMatchingManager.EMatchingState;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

// The requests behind the states. An entry begins with a measurement that takes seconds, in which the player can change his mind.
public sealed partial class CompeTopMatchingManager
{
    private readonly Signal<Unit> m_dropped = new();

    /// <summary>The last entry's answer has come and been dealt with.</summary>
    private OneShot<Unit> m_answered = new();

    /// <summary>The player has taken the entry back before its answer.</summary>
    private bool m_isUnwanted;

    private bool IsAsking => m_currentState is RequestEntry or RequestWatch && !m_answered.HasFired;

    /// <summary>Takes the player out. One value when he is. After an error that he has read he is still in.</summary>
    /// <param name="aIsSkipRequest">the server knows that the battles are over</param>
    public IObservable<Unit> Stop(bool aIsSkipRequest) => Observable.Defer(() =>
    {
        if (IsAsking && !aIsSkipRequest) return AfterAnswer(() => Stop(false));
        Place? place = QueuedPlace();
        if (place is not null && !aIsSkipRequest) return Leave(place, RequestStop, EMatchingState.Stop);
        bool isGoingIn = place is not null || IsAsking || m_currentState is WaitEntry or PauseEntry or WaitWatch or PauseWatch;
        if (!isGoingIn) return Observable.Return(Unit.Default);
        m_disposableWaitEntry.Disposable = null;
        Drop();
        _changeState(EMatchingState.Stop);
        return Observable.Return(Unit.Default);
    });

    /// <summary>Takes the player out while another screen covers the room.</summary>
    public IObservable<Unit> Pause() => Observable.Defer(() =>
    {
        if (IsAsking) return AfterAnswer(Pause);
        if (QueuedPlace() is { } place)
            return Leave(place, place.Pausing, place.Paused).Catch((Exception _) =>
            {
                Pause().Subscribe(static _ => { }, static _ => { }).BindTo(this);
                return Observable.Empty<Unit>();
            });
        if (m_currentState is WaitEntry or WaitWatch)
        {
            m_disposableWaitEntry.Disposable = null;
            _changeState(m_currentState == WaitEntry ? PauseEntry : PauseWatch);
        }
        return Observable.Return(Unit.Default);
    });

    /// <summary>Enters the player again after the room was covered or the connection was lost. One value: whether he is in.</summary>
    public IObservable<bool> Reconnect() => Observable.Defer(() =>
    {
        if (IsAsking)
        {
            m_isUnwanted = false;
            return m_answered.Select(_ => QueuedPlace() is not null);
        }
        bool isNew = m_currentState == EMatchingState.Init, isWatcher = m_state.WatchInfo.State == ECompeWatchState.SelectedWait;
        if (m_currentState is EMatchingState.Watch or PauseWatch || (isNew && isWatcher))
            return _canWatch() ? Ask(m_seats, Explain) : Observable.Return(false);
        if (!(m_currentState is EMatchingState.Entry or PauseEntry || isNew) || !_canEntry()) return Observable.Return(false);
        if (_checkRegulation(Room!.regulationList)) return Ask(m_battles, Explain);
        _changeState(EMatchingState.Stop);
        return Observable.Return(false);
    }).Catch(static (ResultException error) => error.Result() == packet.Result.ERROR_COMPE_ALREADY_END
        ? Observable.Return(false)
        : Observable.Throw<bool>(error));

    private Place? QueuedPlace() => m_currentState switch
    {
        EMatchingState.Entry => m_battles,
        EMatchingState.Watch => m_seats,
        _ => null,
    };

    private IObservable<bool> Enter(Place place, float wait)
    {
        m_disposableWaitEntry.Disposable = null;
        if (wait <= 0) return Ask(place, _errorStop);
        _changeState(place.Waiting);
        m_disposableWaitEntry.Disposable = Streams.Timer(wait).Subscribe(_ =>
        {
            if (IsBattlePhase) Ask(place, _errorStop).Subscribe(static _ => { }, static _ => { }).BindTo(this);
            else _changeState(EMatchingState.Stop);
        });
        return Observable.Return(false);
    }

    /// <summary>One value: whether the player is in and still wants to be. None when the room is gone.</summary>
    /// <param name="explain">gives a value when the player has read of an error</param>
    private IObservable<bool> Ask(Place place, Func<Exception, IObservable<Unit>> explain) => Observable.Defer(() =>
    {
        _changeState(place.Asking);
        m_isUnwanted = false;
        OneShot<Unit> answered = m_answered = new OneShot<Unit>();
        return place.Ask()
            .Do(isIn => _changeState(isIn ? place.Queued : EMatchingState.Stop))
            .Select(isIn => isIn && !m_isUnwanted)
            .Catch((Exception error) =>
            {
                _changeState(EMatchingState.Stop);
                return explain(error).SelectMany(_ => Observable.Throw<bool>(error));
            })
            .TakeUntil(m_dropped)
            .AtEnd(() =>
            {
                if (m_currentState == place.Asking) _changeState(EMatchingState.Stop);
                answered.Fire(Unit.Default);
            });
    });

    private IObservable<Unit> AfterAnswer(Func<IObservable<Unit>> next)
    {
        m_isUnwanted = true;
        return m_answered.SelectMany(_ => m_isUnwanted ? next() : Observable.Return(Unit.Default));
    }

    /// <summary>Nobody waits for the entry's answer any more.</summary>
    private void Drop() => m_dropped.OnNext(Unit.Default);

    private IObservable<Unit> Leave(Place place, EMatchingState meanwhile, EMatchingState afterwards) => Observable.Create<Unit>(observer =>
    {
        _changeState(meanwhile);
        m_disposableLeave.Disposable = place.Leave(Room!.roomId)
            .Do(_ => _changeState(afterwards))
            .Catch((Exception error) =>
            {
                bool isOver = error is ResultException refusal && refusal.Result() == packet.Result.ERROR_COMPE_ALREADY_END;
                _changeState(isOver ? EMatchingState.Stop : place.Queued);
                return isOver ? Observable.Return(Unit.Default) : Explain(error).SelectMany(_ => Observable.Throw<Unit>(error));
            })
            .Subscribe(observer);
        return static () => { };
    });

    private static IObservable<Unit> Explain(Exception error)
    {
        var read = new OneShot<Unit>();
        OutgameDialogManager.Instance.ShowInfomationDialog(error, () => read.Fire(Unit.Default));
        return read;
    }

    private IObservable<Unit> _errorStop(Exception error)
    {
        var read = new OneShot<Unit>();
        void Go() => read.Fire(Unit.Default);
        CompeTopView room = CompeMenuManager.Instance.TopView;
        if (error is ResultException refusal)
        {
            // A competition without enough players ends at its start, and the room does not know it yet.
            if (refusal.Result() == packet.Result.ERROR_COMPE_ALREADY_END)
                return Explain(error).Do(_ => room.OnReturnFromOtherView().Subscribe().BindTo(this));
            if (!CompeUtility.IsRoomDeletedError(refusal)) return Explain(error);
            room.ShowInformationAndRemoveAndBack(error, Go);
        }
        else if (m_state.WatchInfo.State == ECompeWatchState.Unselected) Go();
        else
        {
            m_state.WatchInfo.Clear();
            OutgameDialogManager.Instance.ShowInfomationDialog(
                KyMasterDataText.GetText(TX_COMPE_TITLE), KyMasterDataText.GetText(TX_COMPE_ERROR_CLEAR_MATCHING), Go, okName: null);
        }
        return read;
    }
}
