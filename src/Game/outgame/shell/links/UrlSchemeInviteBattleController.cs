using Main.CacheData;
using Main.Common;
using Main.Competition;
using Main.Windows;

namespace Main;

/// <summary>Takes an invited player into the room.</summary>
public sealed class UrlSchemeInviteBattleController : UrlSchemeInviteController<Events.DetectionInviteBattle>
{
    protected override bool IsPending => InviteBattle.CanInvoke;

    /// <summary>Who has no room for the reward can still watch, where that is allowed.</summary>
    private static bool MayEnterAtOnce =>
        (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.ARENA_ROOM_AUDIENCE_PARAM).param1 > 0
            || ObservableUserData.EmptyTimeRewardSlot() > 0;

    public override void Invoke()
    {
        bool isFree = InviteBattle.RankMatchMode == RankMatchMode.ENJOY;
        if (!CanInvoke || CompeUtility.CheckJoinCompeAndDispNotice() || (isFree && MainUtility.CheckFreeBattleConditionAndNotice()))
        {
            InviteBattle.CompleteInvite();
            return;
        }
        int roomId = InviteBattle.RoomId!.Value;
        if (InviteBattle.BattleViewMode == BattleViewMode.CUSTOM)
            MainUtility.MoveToCustomRoom(isRoomHost: false, roomId, InviteBattle.IsStageMaker);
        else if (isFree || KyMasterDataSeason.IsTeamMatching((int)ObservableUserData.User!.battleRank)) EnterArena(roomId, isFree);
        else
        {
            OutgameDialogManager.Instance.ShowInfomationDialog(
                KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_INFO),
                KyMasterDataText.GetText(TEXT_ID_MAIN.TX_LIMIT_TEAM_MATCHING),
                null,
                null);
            return;
        }
        InviteBattle.CompleteInvite();
    }

    private static void EnterArena(int roomId, bool isFree)
    {
        (int arenaId, RankMatchMode mode) = (InviteBattle.ArenaId, InviteBattle.RankMatchMode);
        void Enter() => MainUtility.MoveToArenaRoom(BattleViewMode.ARENA, isRoomHost: false, roomId, arenaId, mode, arenaRoomMatch: true);

        if (MayEnterAtOnce) Enter();
        else if (isFree) WindowsManager.Instance.Show<NoDataSlot2, bool>(arenaId is > 2000 and < 3000);
        else WindowsManager.Instance.Show<NoDataSlot, bool>(wantsBattle =>
        {
            if (wantsBattle) Enter();
        });
    }
}
