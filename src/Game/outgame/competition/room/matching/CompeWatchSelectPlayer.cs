/*
 * Lets the player choose whose battles to watch and hands the choice to the matching manager.
 * BeforeOpen remembers the present choice and fills the list from the room's members and the
 * audience answer. The close button runs Decide, which compares the selected row with what was
 * remembered, writes the new choice into the state's WatchInfo and has Register start or stop the
 * waiting. The window closes once that has answered.
 */
using System.Reactive;
using System.Reactive.Linq;
using common;
using Main.CacheData;
using Main.Competition;
using message;
using Network.WebSocket;

namespace Main.Windows;

/// <summary>Whom of a competition's players to watch. The choice is taken over when the player closes the window.</summary>
public sealed class CompeWatchSelectPlayer : BaseWindow<(CompeTopState State, ResGetCompeBattleAudience Audience)>
{
    public CompeWatchPlayerList m_playerList = null!;
    private readonly CompeWatchInfo m_beforeWatchInfo = new();
    private bool m_isDeciding;

    private static CompeTopMatchingManager Matching => CompeMenuManager.Instance.TopView.m_matchingManager;

    protected override void StartStep()
    {
        contentsRoot!.SetActive(true);
        btnClose!.OnClickUnique(_ => Decide()).BindTo(this);
        WindowsManager.Instance.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((CompeTopState State, ResGetCompeBattleAudience Audience) item)
    {
        CompeWatchInfo chosen = item.State.WatchInfo;
        // A copy of the values, since Decide overwrites the WatchInfo itself: it shows whether
        // anything has changed, and gives back the old choice after an error.
        m_beforeWatchInfo.Set(chosen.State, chosen.UserId);
        m_isDeciding = false;
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN)
            .Subscribe(_ => m_playerList.SetData(RowsOf(item.State, item.Audience)), static _ => { })
            .BindTo(this);
    }

    private static List<CompeWatchPlayerItem> RowsOf(CompeTopState state, ResGetCompeBattleAudience audience)
    {
        KyMasterDataAllRecord limits = KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_WATCH_PARAM);
        DateTime now = ServerDateTime.Now();
        var rows = new List<CompeWatchPlayerItem> { new(IsChosen(0)) };
        foreach (CompeMemberProfile member in state.Member ?? [])
        {
            if (ObservableUserData.User.IsMyself(member.userId)) continue;
            // Members without an entry are left out, and so are those whose last entry is param2
            // minutes old or older.
            if (audience.entryInfoList.Find(entry => entry.userId == member.userId) is not { } entry) continue;
            if ((now - ServerDateTime.FromUnixTime(entry.lastEntryTime)).TotalMinutes >= limits.param2) continue;
            int watchers = audience.audienceList.Find(one => one.userId == member.userId)?.audienceCnt ?? 0;
            // The higher limit is tested first. With param3 = 5 and param4 = 10, 4 watchers give
            // 0, 5 give 1 and 10 give 2.
            int congestion = watchers >= limits.param4 ? 2 : watchers >= limits.param3 ? 1 : 0;
            rows.Add(new CompeWatchPlayerItem(member.ToProfile(), member.team, IsChosen(member.userId), congestion));
        }
        return rows;

        bool IsChosen(int userId) => state.WatchInfo.State != ECompeWatchState.Unselected && state.WatchInfo.UserId == userId;
    }

    /// <summary>After a failure the choice is as it was, and the window stays.</summary>
    private void Decide()
    {
        if (m_isDeciding) return;
        CompeWatchInfo watched = item.State.WatchInfo;
        CompeWatchPlayerItem? row = m_playerList.DataSource.Find(static row => row.IsSelect);
        // 0 stands for "anybody" and also for no row at all; only the state below tells them
        // apart.
        int userId = row?.Profile?.userId ?? 0;
        // While the player is queued for battles the choice is merely noted, and Register asks the
        // manager for nothing.
        ECompeWatchState state = row is null ? ECompeWatchState.Unselected
            : Matching.IsDisplayMatching() ? ECompeWatchState.SelectedOnlyDisplay
            : ECompeWatchState.SelectedWait;
        // The state counts too: the same player, noted during matching and confirmed after it,
        // goes from SelectedOnlyDisplay to SelectedWait and is registered.
        if (state == m_beforeWatchInfo.State && userId == m_beforeWatchInfo.UserId)
        {
            Close();
            return;
        }
        // Written before Register, because the manager's request to watch takes the user from
        // WatchInfo.
        watched.Set(state, userId);
        m_isDeciding = true;
        Register(state).Finally(() => m_isDeciding = false).Subscribe(
            _ => Close(),
            _ => watched.Set(m_beforeWatchInfo.State, m_beforeWatchInfo.UserId)).BindTo(this);
    }

    /// <summary>
    /// Stop is needed only if the earlier choice was being waited for; one that was only displayed
    /// has no waiting to end.
    /// </summary>
    private IObservable<Unit> Register(ECompeWatchState state) => state switch
    {
        ECompeWatchState.SelectedWait => Matching.Watch(0).AsUnit(),
        ECompeWatchState.Unselected when m_beforeWatchInfo.State == ECompeWatchState.SelectedWait => Matching.Stop(false),
        _ => Observable.Return(Unit.Default),
    };
}
