using System.Reactive;
using System.Reactive.Linq;
using common;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using Network.WebSocket;

namespace Main.Competition;

// Out of the room for good, or below another screen for a while.
public sealed partial class CompeTopView
{
    private readonly List<Action> m_onTapRemoveAndBack = [];
    private readonly Signal<Unit> m_removed = new();
    private bool m_isOpenRemoveAndBackDialog, m_isFadeReturn, m_isLeaving;

    /// <summary>The room has begun to take the home's stage over.</summary>
    private bool m_hasStage;

    private static CompeListView List => CompeMenuManager.Instance.ListView;

    /// <summary>As the back key, under a cover.</summary>
    public new void Back()
    {
        m_isFadeReturn = true;
        Manager.OnClickBackButton();
    }

    /// <summary>Whoever has come from a battle goes on to the list, which was not below the room.</summary>
    public override IObservable<bool> OnBackButton(MainContentView? preview) => Observable.Defer(() =>
    {
        bool canStay = CanStay(preview);
        if (canStay && (m_isLeaving || !MayLeave())) return Observable.Return(false);
        m_isLeaving = true;
        return m_matchingManager.Stop(false)
            .SelectMany(_ => m_pushManager.ReqPushStopAsObservable())
            .Select(static _ => true)
            .Catch((Exception error) => Observable.Return(IsOver(error) || !canStay))
            .SelectMany(hasLeft => hasLeft ? _onBackProc() : Observable.Return(false))
            .Select(hasLeft =>
            {
                if (!hasLeft || !m_isMoveDirectly || preview == null) return hasLeft;
                CompeMenuManager.Instance.ShowList(aIsStack: false);
                return false;
            })
            .AtEnd(() => m_isLeaving = false);
    });

    public override void SetVisible(FadeType fadeType)
    {
        if (fadeType == FadeType.BACKWARD_IN) m_compeEnvironment.Resume();
        else if (fadeType == FadeType.FOWARD_OUT) Cover();
        base.SetVisible(fadeType);
    }

    public override void OnConnect(bool connect)
    {
        if (!connect) _reconnect(WaitTimes.param2);
    }

    /// <summary>Ends its timers: the scene is about to change, or the room is gone.</summary>
    public void Dispose()
    {
        m_matchingManager.Dispose();
        m_countdown.StopCount();
        m_disposableResume.Disposable = null;
    }

    /// <summary>Tells that the room is gone. When the player has read it, the room is forgotten and left. It is told once.</summary>
    public void ShowInformationAndRemoveAndBack(string aTitle, string aMessage, Action? aOnTap)
    {
        if (!BeginRemoval(aOnTap)) return;
        OutgameDialogManager.Instance.DropModalDialog();
        OutgameDialogManager.Instance.ShowInfomationDialog(aTitle, aMessage, RemoveAndBack, okName: null);
    }

    public void ShowInformationAndRemoveAndBack(Exception e, Action? aOnTap)
    {
        if (BeginRemoval(aOnTap)) OutgameDialogManager.Instance.ShowInfomationDialog(e, RemoveAndBack);
    }

    /// <summary>For what runs before a member's card leads to another screen, and after the player has come back.</summary>
    public IObservable<Unit> OnMoveToOtherView() => Observable.Return(Unit.Default);

    public IObservable<Unit> OnReturnFromOtherView() => Observable.Defer(() =>
    {
        var isBack = new OneShot<Unit>();
        _reconnect(0, () => isBack.Fire(Unit.Default));
        return isBack;
    });

    protected override void PauseStep(bool isPaused)
    {
        if (isPaused || !IsVisible || !m_state.IsValid()) return;
        m_countdown.StopCount();
        _reconnect(WaitTimes.param1);
    }

    /// <summary>Not while the start or the result is shown, unless the room is gone.</summary>
    private bool MayLeave()
    {
        if (m_isOpenRemoveAndBackDialog) return true;
        if (m_state.ResultEffec == ECompeTopResultEffect.Playing) return false;
        if (!m_startEffect.SceneObject.ActiveSelf) return true;
        m_startEffect.OnAndroidBackKey();
        return false;
    }

    /// <summary>What the server knows no more, it does not hold the player in.</summary>
    private bool IsOver(Exception error)
    {
        if (CompeUtility.IsRoomDeletedError(error as ResultException)) Forget();
        else return (error as ResultException)?.Result() == packet.Result.ERROR_COMPE_ALREADY_END;
        return true;
    }

    private void Forget()
    {
        List.RemoveAndUpdate(m_targetCompeId);
        ObservableUserData.RemoveJoinCompe(m_targetCompeId);
    }

    private bool BeginRemoval(Action? onTap)
    {
        if (onTap is not null) m_onTapRemoveAndBack.Add(onTap);
        if (m_isOpenRemoveAndBackDialog) return false;
        return m_isOpenRemoveAndBackDialog = true;
    }

    private void RemoveAndBack()
    {
        Forget();
        m_isLeaving = false;
        if (Manager.CurrentView == this) Back();
        m_removed.OnNext(Unit.Default);
        Action[] waiting = [.. m_onTapRemoveAndBack];
        m_onTapRemoveAndBack.Clear();
        foreach (Action tell in waiting) tell();
    }

    private IObservable<bool> _onBackProc()
    {
        WindowsManager.Instance.CloseWindow();
        if (m_state.RoomInfo is { } room)
        {
            if (room.competitionState == CompetitionState.STATE_FINISH)
            {
                List.FinishAndUpdate(m_targetCompeId);
                ObservableUserData.RemoveJoinCompe(m_targetCompeId);
            }
            else List.UpdateJoinedMemberNum(m_targetCompeId, m_state.Member!.Count);
        }
        GiveStageBack();
        CompeResourceCache.Instance.Clear();
        m_countdown.StopCount();
        CompeTopTabMenu.StopSparkSounds();
        m_disposableResume.Disposable = null;
        return CoverTheWayOut().Select(_ =>
        {
            m_compeEnvironment.PlayBackCameraAnimation();
            return true;
        });
    }

    /// <summary>The cover goes when the next screen is there, whichever it is.</summary>
    private IObservable<Unit> CoverTheWayOut()
    {
        if (!m_isFadeReturn) return Observable.Return(Unit.Default);
        Manager.OnViewChangedAsObservable()
            .Skip(1)
            .Take(1)
            .Subscribe(static _ => HomeTransitionEffect.Instance.HideEffect(-1))
            .BindTo(this);
        return HomeTransitionEffect.Instance.ShowAndWaitEffect(m_transitionDuration, null, isForce: true);
    }

    private IObservable<Unit> TakeStage() => Observable.Defer(() =>
    {
        m_hasStage = true;
        return m_compeEnvironment.Init();
    });

    private void GiveStageBack()
    {
        m_hasStage = false;
        m_compeEnvironment.Revert();
        Effects.Clear();
        Effects.SetEnable(false);
        Effects.SceneObject.SetActive(false);
        ShowHomeParticles(true);
    }

    /// <summary>The room could not be shown: the screen below goes on.</summary>
    private void GiveUp(MainContentView? preview)
    {
        if (m_hasStage)
        {
            GiveStageBack();
            m_compeEnvironment.PlayBackCameraAnimation();
        }
        m_matchingManager.Stop(false).Subscribe(static _ => { }, static _ => { }).BindTo(this);
        if (preview != null) FooterMenu.Instance.UpdateCompeProgress(preview);
        MainControl.Instance.PlayerInfo().UpdateView();
        HomeTransitionEffect.Instance.HideEffect(-1);
    }

    private void Cover()
    {
        m_compeEnvironment.Pause();
        m_countdown.StopCount();
        CompeTopTabMenu.StopSparkSounds();
        m_topPlayer.Init();
        m_disposableResume.Disposable = null;
        m_matchingManager.Pause().Subscribe(static _ => { }, static _ => { }).BindTo(this);
    }

    private static void ShowHomeParticles(bool isShown)
    {
        HomeEnvironment? home = SceneObject.FindFirst<HomeEnvironment>();
        if (home != null) home.SetParticle(isShown);
    }
}
