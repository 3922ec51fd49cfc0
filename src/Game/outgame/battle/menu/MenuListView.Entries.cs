using System.Reactive;
using System.Reactive.Linq;
using Main.Common;
using Main.Competition;
using structure;
using static Main.Battle.Common.BattleRoomIdView;

namespace Main.Battle;

// What a tap on each entry does.
public sealed partial class MenuListView
{
    /// <returns>true, after a notice, when the player's rank may not play as a team in this season</returns>
    public bool WarnningTeamMatching()
    {
        if (KyMasterDataSeason.IsTeamMatching((int)Player.battleRank)) return false;
        MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_INFO, TEXT_ID_MAIN.TX_LIMIT_TEAM_MATCHING);
        return true;
    }

    private static IObservable<Unit> Done() => Observable.Return(Unit.Default);

    private static void Bind(Button button, Action enter) => button.Click.Add(() =>
    {
        if (!CompeUtility.CheckJoinCompeAndDispNotice()) enter();
    });

    /// <summary>The handler's stream holds the tap lock.</summary>
    private static IObservable<Unit> AfterLesson(TutorialId lesson, Func<IObservable<Unit>> enter) => KyTutorialManager.Instance
        .PlayTutorialAsObservable(lesson, skipIfPlayed: true, isUpdateProgress: true)
        .SelectMany(_ => CompeUtility.CheckJoinCompeAndDispNotice() ? Done() : enter())
        .Catch(static (Network.ChannelException _) => Done());

    private static void ChooseArena(RankMatchMode mode, int arenaId, bool isInRoom)
    {
        Args.BattleViewMode = BattleViewMode.ARENA;
        Args.RankMatchMode = mode;
        Args.ArenaId = arenaId;
        Args.ArenaRoomMatch = isInRoom;
        BattleMenuUtility.ChooseMainHeroAndDeck();
        BattleMenuUtility.ForgetRoles();
    }

    private void BindEntries()
    {
        BindRanked(rankMatchButtonController.Button, PlayRankedAlone);
        BindRanked(btnPrepareRankMatch2, JoinRankedTeam);
        BindRanked(btnPrepareRankMatch3, CreateRankedTeam);
        Bind(enjoyMatchButtonController.Button, () => PlayCasualAlone(currentEnjoyArenaId, twoOn2: false));
        Bind(btnEnjoyMatchJoin, () => JoinCasualTeam(currentEnjoyArenaId, twoOn2: false));
        Bind(btnEnjoyMatchCreate, () => CreateCasualTeam(currentEnjoyArenaId, twoOn2: false));
        BindTwoOnTwo(twoOnTwoButtonController.Button, PlayCasualAlone);
        BindTwoOnTwo(btnEnjoyMatchJoin02, JoinCasualTeam);
        BindTwoOnTwo(btnEnjoyMatchCreate02, CreateCasualTeam);
        btnCompe.Click.Add(static () => CompeMenuManager.Instance.ShowList(aIsStack: true));
        Bind(btnJoinCustomRoom, JoinCustomRoom);
        Bind(btnCreateCustomRoom, CreateCustomRoom);
        btnSelectSingleHero.OnClickUnique(_ => PlaySingle()).BindTo(this);
    }

    private void BindRanked(Button button, Func<IObservable<Unit>> enter) =>
        button.OnClickUnique(_ => AfterLesson(TutorialId.TUTORIAL_ID_HOME_BATTLE_ARENA, enter)).BindTo(this);

    private void BindTwoOnTwo(Button button, Action<int, bool> enter) =>
        button.OnClickUnique(_ => AfterLesson(TutorialId.TUTORIAL_ID_HOME_BATTLE_2ON2, () =>
        {
            enter(currentEnjoyArenaId02, true);
            return Done();
        })).BindTo(this);

    private IObservable<Unit> PlayRankedAlone()
    {
        ChooseArena(RankMatchMode.NORMAL, currentRankArenaId, isInRoom: false);
        return BattleMenuUtility.ConfirmTimeRewardSlot(waitingRankMatch).AsUnit();
    }

    private IObservable<Unit> JoinRankedTeam()
    {
        if (WarnningTeamMatching()) return Done();
        ChooseArena(RankMatchMode.NORMAL, currentRankArenaId, isInRoom: true);
        battleRoomIdView.SetBeforeJoinArenaSetting(TimeRewardCheckLevel.Confirm, is2on2: false);
        if (!BattleMenuUtility.ArenasAdmitAudience) return BattleMenuUtility.ConfirmTimeRewardSlot(battleRoomIdView).AsUnit();
        battleRoomIdView.Show();
        return Done();
    }

    private IObservable<Unit> CreateRankedTeam()
    {
        if (WarnningTeamMatching()) return Done();
        ChooseArena(RankMatchMode.NORMAL, currentRankArenaId, isInRoom: true);
        return BattleMenuUtility.ConfirmTimeRewardSlot(arenaRoomView).Do(static goesOn => Args.ArenaRoomHost = goesOn).AsUnit();
    }

    private void PlayCasualAlone(int arenaId, bool twoOn2)
    {
        if (!MainUtility.CheckBattleRegulation(RankMatchMode.ENJOY, arenaId)) return;
        ChooseArena(RankMatchMode.ENJOY, arenaId, isInRoom: false);
        BattleMenuUtility.WarnningTimeRewardSlot(waitingRankMatch, twoOn2);
    }

    private void JoinCasualTeam(int arenaId, bool twoOn2)
    {
        if (!MainUtility.CheckBattleRegulation(RankMatchMode.ENJOY, arenaId)) return;
        ChooseArena(RankMatchMode.ENJOY, arenaId, isInRoom: true);
        battleRoomIdView.SetBeforeJoinArenaSetting(TimeRewardCheckLevel.Warning, twoOn2);
        if (BattleMenuUtility.ArenasAdmitAudience) battleRoomIdView.Show();
        else BattleMenuUtility.WarnningTimeRewardSlot(battleRoomIdView, twoOn2);
    }

    private void CreateCasualTeam(int arenaId, bool twoOn2)
    {
        if (!MainUtility.CheckBattleRegulation(RankMatchMode.ENJOY, arenaId)) return;
        ChooseArena(RankMatchMode.ENJOY, arenaId, isInRoom: true);
        Args.ArenaRoomHost = BattleMenuUtility.WarnningTimeRewardSlot(arenaRoomView, twoOn2);
    }

    private void JoinCustomRoom()
    {
        Args.BattleViewMode = BattleViewMode.CUSTOM;
        BattleMenuUtility.ChooseMainHeroAndDeck();
        BattleMenuUtility.ForgetRoles();
        menuInputRoomId.SetBeforeJoinArenaSetting(TimeRewardCheckLevel.None, is2on2: false);
        menuInputRoomId.Show();
    }

    private void CreateCustomRoom()
    {
        Args.BattleViewMode = BattleViewMode.CUSTOM;
        BattleMenuUtility.ForgetRoles();
        menuCustomStage.Show();
    }

    private IObservable<Unit> PlaySingle()
    {
        Args.BattleViewMode = BattleViewMode.SINGLE;
        return AfterLesson(TutorialId.TUTORIAL_ID_HOME_CHALLENGE_BATTLE, () =>
        {
            menuChallengePanel00.Show();
            return Done();
        });
    }
}
