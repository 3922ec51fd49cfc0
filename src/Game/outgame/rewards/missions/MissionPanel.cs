/*
 * Lists the cached missions by group and sends the player's claims and exchanges to the server.
 * MakeGroupList rebuilds all rows from ObservableUserData.Mission, so an answer must change that
 * cache before the rows are rebuilt, and a row's index holds only until the next rebuild. The
 * paths share lastUpdate: MakeGroupList sets it, ClearItems resets it, and once the day has
 * turned, a claim or a refused exchange loads everything anew.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Sns.RewardBox;
using message;
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.MASTER_MISSION_ID;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Sns.Mission;

/// <summary>The player's missions in their groups. It takes their rewards, and exchanges random ones.</summary>
public sealed class MissionPanel : CustomListViewHeight<MissionComponent, MissionItem>, SNSPanelView
{
    /// <summary>
    /// Also the order on screen. A mission of another group, or one without facts, gets no row
    /// although it stays in the cache.
    /// </summary>
    private static readonly MASTER_MISSION_ID[] s_groups = [TYPE_EVENT, TYPE_TUTORIAL, TYPE_WEEKLY, TYPE_DAILY];

    public SceneObject m_NoData = null!;
    private DateTime lastUpdate, lastMissionChangeUpdate;
    private int missionChangeUpdateCount;

    private static SNSHomeView Home => MainControl.Instance.SNSViewControl.Home;
    private bool HasChangedToday => lastMissionChangeUpdate >= ServerDateTime.Today();
    private bool IsFromEarlierDay => lastUpdate < ServerDateTime.Today();
    /// <summary>
    /// Counts the rows, not the cache, so it follows a change of the cache only after MakeGroupList
    /// has run.
    /// </summary>
    private int CompletedCount => DataSource.Count(static item => item.mission.isCompleted);

    /// <summary>The terms of some have ended, or the home has told of missions that are not listed or not known to be completed.</summary>
    public bool IsOutdated => IsFromEarlierDay || Home.MissionNews.New > 0 || Home.MissionNews.Completed != CompletedCount;

    public ScrollView? GetScrollRect() => ScrollView;
    public DateTime LastUpdate() => lastUpdate;
    public DateTime LastChangeMissionUpdate() => lastMissionChangeUpdate;

    public void SetVisible(bool reload)
    {
        // MinValue stands for never loaded, so the first showing asks the server whatever reload
        // says. Otherwise a single ready value runs the steps below without a request.
        IObservable<Unit> rows = reload || lastUpdate == DateTime.MinValue ? LoadPanelDataAsObservable() : Observable.Return(Unit.Default);
        rows.Subscribe(_ =>
        {
            if (reload) TellHome();
            else Home.AlreadyReadMission();
            KyTutorialManager.Introduce(structure.TutorialId.TUTORIAL_ID_HOME_MISSION, this);
        }, static _ => { }).BindTo(this);
    }

    public void ClearItems()
    {
        DataSource.Clear();
        lastUpdate = lastMissionChangeUpdate = DateTime.MinValue;
        missionChangeUpdateCount = 0;
    }

    /// <summary>After a failure the cached missions and the rows are as they were.</summary>
    public IObservable<Unit> LoadPanelDataAsObservable() => RewardData.CheckContent()
        .SelectMany(static _ => RewardData.LoadWith(
            ObservableMasterData.Load<KyMasterDataMission>(),
            ObservableMasterData.Load<KyMasterDataMissionForAll>(),
            ObservableMasterData.Load<KyMasterDataRandomMission>(),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MISSION),
            ObservableUserData.GetMission(isUpdateReadFlg: true, useCache: false)))
        .Do(_ =>
        {
            // Runs at each load, so the server's count replaces what addLastChangeMission has
            // counted here. A time of 0 fails the pattern and leaves both fields as they are.
            if (ObservableUserData.LastMissionChange is ( > 0 and var time, var count)) setLastChangeMission(time, count);
            MakeGroupList();
        });

    public void MakeGroupList()
    {
        StartUp();
        List<structure.Mission> missions = ObservableUserData.Mission.List();
        // Missions without facts fall under the null key, which the loop below does not ask for. A
        // lookup gives an empty sequence for a group without missions, so the loop needs no check.
        ILookup<MASTER_MISSION_ID?, structure.Mission> groups = missions.ToLookup(static mission => MissionFacts.Of(mission)?.Group);
        m_NoData.SetActive(missions.Count == 0);
        DataSource.BeginUpdate();
        DataSource.Clear();
        foreach (MASTER_MISSION_ID group in s_groups) AddItems(groups[group].SortMission(), group);
        DataSource.EndUpdate();
        lastUpdate = ServerDateTime.Now();
    }

    public void AddItems(IEnumerable<structure.Mission> missions, MASTER_MISSION_ID missionId)
    {
        structure.Mission[] group = [.. missions];
        for (int i = 0; i < group.Length; i++)
            DataSource.Add(new MissionItem { mission = group[i], missionId = missionId, isTop = i == 0, isLast = i == group.Length - 1 });
    }

    public override void ScrollUpdate()
    {
        if (Components.Count > 0) base.ScrollUpdate();
    }

    public void OnTakeReward(int index)
    {
        structure.Mission mission = DataSource[index].mission;
        ObservableSocket.Request(new ReqTakeMissionReward { mission = mission }).HoldTaps().Subscribe(answer =>
        {
            bool isPaid = answer.mission.Count > 0;
            // An unpaid claim passes no ids, which makes GetReward say that nothing could be
            // accepted. A paid mission without facts passes 0, so the list is not empty and the
            // player is still told of a receipt.
            RewardBoxView.GetReward(answer.rewardOverwrite, isPaid ? [MissionFacts.Of(mission)?.RewardId ?? 0] : []);
            if (isPaid) ObservableUserData.Mission.Remove(mission.missionSeq);
            ObservableUserData.Mission.AddAll(answer.newMission);
            // On the same day the changed cache is enough to rebuild the rows; once the day has
            // turned, terms may have ended, so the server is asked.
            if (IsFromEarlierDay) SetVisible(reload: true);
            else RebuildAt(index);
            KyAchievementManager.UnlockAchievement(KyAchievementManager
                .GetAchievementData(KyAchievementManager.AchievementType.Mission)
                .Find(achievement => achievement.targetId == mission.missionId));
            TellHome();
        }, static error => UnknownOutcome.BeginAnew(error)).BindTo(this);
    }

    public void OnChangeMission(int index) => OutgameDialogManager.Instance.ShowConfirmDialog(
        GetText(TX_HOME_COMMON_CONFIRM),
        GetText(TX_MAIN_SNSVIEW_ROOT_LIMIT_MISSION),
        () => Change(index),
        GetText(TX_HOME_COMMON_OK),
        GetText(TX_HOME_COMMON_CANCEL));

    public void setLastChangeMission(int lastUpdateTime, int updateCount)
    {
        lastMissionChangeUpdate = ServerDateTime.FromUnixTime(lastUpdateTime);
        missionChangeUpdateCount = updateCount;
    }

    /// <summary>A day's first change is always allowed.</summary>
    public bool canChangeMissionUpdate() =>
        !HasChangedToday || missionChangeUpdateCount < (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.MISSION_PARAM)?.param4 ?? 0);

    public void addLastChangeMission()
    {
        // Must run before the time is set below, as HasChangedToday reads it. After two exchanges
        // yesterday, the first today gives 1 and the second 2.
        missionChangeUpdateCount = HasChangedToday ? missionChangeUpdateCount + 1 : 1;
        lastMissionChangeUpdate = ServerDateTime.Now();
    }

    private void Change(int index)
    {
        structure.Mission old = DataSource[index].mission;
        var request = new ReqChangeRandomMission { missionId = old.missionId, missionSeq = old.missionSeq };
        ObservableSocket.Request(request).HoldTaps().Subscribe(answer =>
        {
            // An answer for another mission, or one without a replacement, leaves cache, count and
            // rows untouched.
            if (answer.oldMissionSeq != old.missionSeq || answer.newMission is null) return;
            ObservableUserData.Mission.Remove(old.missionSeq);
            ObservableUserData.Mission.Put(answer.newMission);
            addLastChangeMission();
            RebuildAt(index);
        }, error =>
        {
            TellChangeRefused(error);
            if (IsFromEarlierDay) SetVisible(reload: true);
        }).BindTo(this);
    }

    private static void TellChangeRefused(Exception error)
    {
        // Only a reached limit is explained to the player; for other errors this method returns
        // without a dialog.
        if (error is not ResultException refusal || refusal.Result() != packet.Result.ERROR_MISSION_LIMIT_OVER) return;
        OutgameDialogManager.Instance.ShowInfomationDialog(
            GetText(TX_HOME_COMMON_ERROR), GetText(TX_MAIN_SNSVIEW_ROOT_END_MISSION), null, null);
    }

    /// <param name="index">of the row that was touched</param>
    private void RebuildAt(int index)
    {
        MakeGroupList();
        // Scrolls to the row before the touched one: index 5 goes to 4. The upper bound lets index
        // 5 pass with just 5 rows left, since row 4 still exists; index 0 does not scroll.
        if (index > 0 && index <= DataSource.Count) ScrollTo(index - 1);
    }

    private void TellHome() => Home.UpdateMission(0, CompletedCount);
}
