using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using structure;
using static Vandrix.KyGameStatus;

namespace Main.Competition;

// From the room into a battle. When the server does not let the player in, the room stays as it is.
public sealed partial class CompeTopPushManager
{
    private void PrepareBattle(CompeTopState state, PshCompeBattle push)
    {
        bool isWatching = state.WatchInfo.State == ECompeWatchState.SelectedWait;
        // Who has given up watching can still be on the battle's list.
        if (!isWatching && push.audiences.Exists(static user => ObservableUserData.User.IsMyself(user.userId))) return;
        ObservableUserData.ClearBattleScores();
        KyGameStatus.Instance.battleMode = isWatching ? EBattleMode.Spectate : EBattleMode.Multi;
        ObservableSocket.Request(new ReqPrepareBattle
        {
            battleType = common.BattleType.BATTLE_TYPE_COMPETITION,
            sourceId = state.RoomInfo!.roomId,
            battleId = $"{push.battleRoomId}",
            isAudience = isWatching,
        }).Subscribe(_ => EnterBattle(state.RoomInfo!, push), static _ => { }).BindTo(this);
    }

    private static void EnterBattle(common.CompetitionRoom room, PshCompeBattle push)
    {
        KyGameStatus.Instance.battleRoom = new BattleRoom(
            $"{push.battleRoomId}",
            push.stageId,
            push.bgmId,
            push.battleServer?.serverId ?? 0,
            push.battleServer?.port ?? 0,
            push.hostId,
            TeamOf(push.team1, EGroupId.Blue),
            TeamOf(push.team2, EGroupId.Red),
            push.audiences,
            common.BattleType.BATTLE_TYPE_COMPETITION,
            room.roomId,
            audienceCanWatchUserSet: null);
        MainContentViewManager.Instance.SetBlocking(true);
        World.HeroManager.Instance.DestroyCurrentHomeHero();
        ResetCompeEventRule();
        push.regulationList?.ToCompeRuleValue();
        ApplyCompeRule();
        KyGameStatus.Instance.compeRoom = room;
        CountBattle(room.roomId);
        View.Dispose();
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
    }

    private static List<Player> TeamOf(List<Player> players, EGroupId side) => players.FindAll(player => player.groupId == (int)side);

    private static void CountBattle(int roomId)
    {
        Dictionary<int, int> counts = ObservableUserData.CompeMatchingCount;
        counts[roomId] = counts.GetValueOrDefault(roomId) + 1;
        KySave.SaveHomeCompeMatchingCount(counts);
    }
}
