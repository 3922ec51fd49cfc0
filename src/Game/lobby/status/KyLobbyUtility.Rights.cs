/*
 * Decides whether the player may join or watch a battle, and reads from a room's lists which side
 * a user is on. CanJoinBattle and CanJoinBattleAsAudience share MayPlay, which checks competitions
 * first and then the rule of the arena type. Only those who want to fight are also asked about
 * their reward slots. Most refusals found here are explained through Tell, while the competition
 * and regulation checks are left to their own utilities.
 */
using System.Reactive.Linq;
using common;
using Main;
using Main.Battle;
using Main.CacheData;
using Main.Competition;
using Main.Common;
using message;
using structure;
using static common.LobbyAdapterJoinType;
using static structure.ArenaType;

namespace Vandrix;

// Whether the player may join the battle behind a gate, and on which side.
public static partial class KyLobbyUtility
{
    /// <summary>
    /// The values of groupId in a custom room.
    /// </summary>
    private const int BlueGroup = 1, RedGroup = 2;

    /// <summary>Of the arena that is open now; 0 where there is none to choose.</summary>
    public static int GetArenaId(ArenaType aArenaType, bool aIs2on2) =>
        aArenaType == ARENA_TYPE_ENJOY ? KyMasterDataArenaEnjoyMatch.Instance.CurrentArena(aIs2on2)?.id ?? 0 : 0;

    /// <summary>A player who may not is told why.</summary>
    public static void CanJoinBattle(ArenaType aArenaType, int aArenaId, bool aIs2on2, Action<bool>? aCallback)
    {
        // Without a callback nothing is checked, so no dialog appears either.
        if (aCallback is null) return;
        // The rights come first, so a refused player is not bothered with the reward question. For
        // enjoy matches the callback runs before this method returns; for ranked ones it hangs on
        // a stream and may come later.
        if (!MayPlay(aArenaType, aArenaId, aIs2on2)) aCallback(false);
        else if (aArenaType == ARENA_TYPE_ENJOY) aCallback(BattleMenuUtility.WarnningTimeRewardSlotBeforeJoinBattleByRoomId(aIs2on2));
        else if (aArenaType == ARENA_TYPE_RANK) BattleMenuUtility.ConfirmTimeRewardSlotBeforeJoinBattleByRoomId().Subscribe(aCallback);
        else aCallback(true);
    }

    /// <summary>Who watches wins nothing, and needs no place for it.</summary>
    public static void CanJoinBattleAsAudience(ArenaType aArenaType, int aArenaId, bool aIs2on2, Action<bool>? aCallback) =>
        aCallback?.Invoke(MayPlay(aArenaType, aArenaId, aIs2on2));

    /// <inheritdoc cref="CanJoinBattle"/>
    public static bool CanJoinCustomBattle() => !CompeUtility.CheckJoinCompeAndDispNotice();

    /// <summary>
    /// A place in team1 counts before one in the audience; a user in neither list gets NONE.
    /// </summary>
    public static LobbyAdapterJoinType GetLobbyAdapterJoinType(PshArenaRoom aArenaRoomInfo, int aUserId)
    {
        if (aArenaRoomInfo.team1.Exists(player => player.user?.userId == aUserId)) return LOBBY_ADAPTER_JOIN_TYPE_RED;
        return SideOfAudience(aArenaRoomInfo.audiences, aUserId);
    }

    /// <summary>
    /// A user who is not among the players gives null, and only then is the audience searched. A
    /// player with groupId 2 is red, and one with groupId 3 gets NONE even if the audience holds
    /// the same id.
    /// </summary>
    public static LobbyAdapterJoinType GetLobbyAdapterJoinType(PshCustomRoom aCustomRoomInfo, int aUserId) =>
        aCustomRoomInfo.player.Find(player => player.user?.userId == aUserId)?.groupId switch
        {
            null => SideOfAudience(aCustomRoomInfo.audiences, aUserId),
            BlueGroup => LOBBY_ADAPTER_JOIN_TYPE_BLUE,
            RedGroup => LOBBY_ADAPTER_JOIN_TYPE_RED,
            _ => LOBBY_ADAPTER_JOIN_TYPE_NONE,
        };

    private static LobbyAdapterJoinType SideOfAudience(List<structure.Profile> audience, int userId) =>
        audience.Exists(watcher => watcher.userId == userId) ? LOBBY_ADAPTER_JOIN_TYPE_AUDIENCE : LOBBY_ADAPTER_JOIN_TYPE_NONE;

    private static bool MayPlay(ArenaType arenaType, int arenaId, bool is2on2)
    {
        if (CompeUtility.CheckJoinCompeAndDispNotice()) return false;
        // The user data must be loaded before anyone asks for these rights.
        User user = ObservableUserData.User!;
        switch (arenaType)
        {
            case ARENA_TYPE_ENJOY:
                KyMasterDataAllRecord ranks = KyMasterDataAll.GetRequired(vdx_Param_All_ID.ENJOY_ARENA_PARAM);
                // The highest rank ever reached counts here, not the present one. If param2 is 5,
                // a player whose best is 4 is refused for two on two, while 5 goes on to the
                // regulation check.
                if ((int)user.mostBattleRank >= (int)(is2on2 ? ranks.param2 : ranks.param1))
                    return MainUtility.CheckBattleRegulation(RankMatchMode.ENJOY, arenaId);
                Tell(
                    KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_TITLE),
                    KyMasterDataText.GetText(
                        is2on2 ? TEXT_ID_LOBBY.TX_LOBBY_2ON2_BATTLE_RANK_NOT_ENOUGH : TEXT_ID_LOBBY.TX_LOBBY_FREE_BATTLE_RANK_NOT_ENOUGH));
                return false;
            // Looks at the present rank. A rank that may match as a team misses this case and
            // falls to the default, which allows it.
            case ARENA_TYPE_RANK when !KyMasterDataSeason.IsTeamMatching((int)user.battleRank):
                Tell(
                    KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_INFO),
                    KyMasterDataText.GetText(TEXT_ID_MAIN.TX_LIMIT_TEAM_MATCHING));
                return false;
            default:
                return true;
        }
    }

    private static void Tell(string title, string message) =>
        OutgameDialogManager.Instance.ShowInfomationDialog(title, message, okAction: null, okName: null);
}
