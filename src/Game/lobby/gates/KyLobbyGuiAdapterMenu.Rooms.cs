/*
 * Creates what the menu's choices stand for: a custom battle room, an arena room or the plan of a
 * custom lounge. Each path ends in Finish, which closes the menu and announces the recruiting in
 * the chat. The requests for rooms block the screens while they run. The arena path first asks
 * whether the player may join, then sends the request and checks the answer for violations of the
 * rules.
 */
using common;
using Main;
using Main.Battle;
using Main.Battle.Custom;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using static common.BattleRegulation.RegulationType;
using static common.LobbyAdapterType;

namespace Vandrix;

// The rooms that are opened behind the gate.
public sealed partial class KyLobbyGuiAdapterMenu
{
    private static MainViewArgs Args => MainViewArgs.Instance;
    private static LobbyPlayer Me => KyLobbyMain.Instance.OwnerLobbyPlayer!;
    private static KyLobbyPlayerStatusManager Places => KyLobbyMain.Instance.LobbyPlayerStatusManagerLink;

    /// <summary>Called when the stage and the rules of a custom battle have been chosen.</summary>
    public void CreateCustomRoom()
    {
        // Cleared before a new room is asked for, so that no wait from an earlier one carries
        // over.
        Places.IsWaitCustomBattleStart = false;
        BattleRegulationList rules = CustomRoomView.OwnRules();
        // If the player's own rules hide the users of the room, that rule is switched off for a
        // room opened here.
        if (rules.Enabled(SYSTEM_HIDE_ROOM_USER_INFO) is { } hiding) hiding.enabled = false;
        Manager.SetBlocking(true);
        CustomRoomView.Open(rules, Me.heroId, Me.costumeNo, ObservableUserData.User!.mainDeckNo)
            .OrExplain()
            .AtEnd(() => Manager.SetBlocking(false))
            .Subscribe(isOpen =>
            {
                // Without a room nothing is announced, and the cancel callback is kept, because
                // only Finish drops it.
                if (isOpen) Finish("LOBBY_RECRUIT_CUSTOM_BATTLE");
                else Manager.OnClickCloseAllButton();
            }).BindTo(this);
    }

    /// <summary>The lounge itself is made when its members set out.</summary>
    private void CreateCustomLounge() => KyLobbyViewManager.Instance.ShowCreateCustomLounge(aIsStack: true, aIsEditMode: false, plan =>
    {
        // Both ids are 0 because no room exists yet; the lounge's info panel sends the real ones
        // when the host opens it.
        Places.FixAdapter(
            m_adapterId,
            LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM,
            aCreateRoomId: 0,
            aServerId: 0,
            plan.joinMax,
            LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_LOUNGE,
            plan.roomName);
        Finish("LOBBY_RECRUIT_CUSTOM_LOUNGE");
    });

    private void CreateArenaRoom()
    {
        // Copied, because the answer comes in a callback and the field follows the last tap.
        LobbyAdapterType choice = m_lastSelectedAdapterType;
        structure.ArenaType type = choice.ArenaType();
        bool isTwoOnTwo = choice == LOBBY_ADAPTER_TYPE_BATTLE_2ON2;
        // The id is also left in the shared view arguments.
        int arena = Args.ArenaId = KyLobbyUtility.GetArenaId(type, isTwoOnTwo);
        KyLobbyUtility.CanJoinBattle(type, arena, isTwoOnTwo, canJoin =>
        {
            if (canJoin) CreateArenaRoom(choice, arena);
        });
    }

    private void CreateArenaRoom(LobbyAdapterType choice, int arena)
    {
        Manager.SetBlocking(true);
        Entrance.EnterRoom<ResCreateArenaRoom>(() => new ReqCreateArenaRoom
        {
            arenaType = choice.ArenaType(),
            arenaId = arena,
            heroId = Me.heroId,
            costumeId = Me.costumeNo,
            deckNo = ObservableUserData.User!.mainDeckNo,
        }).AtEnd(() => Manager.SetBlocking(false)).Subscribe(answer =>
        {
            // Outside ranked battles, a list of violations is shown in place of finishing. The
            // menu stays open, so the player can choose again.
            if (choice != LOBBY_ADAPTER_TYPE_BATTLE_ARENA && answer.ngList.Count > 0)
            {
                BattleRegulationConfirm.Show(MainUtility.RegulationsOfArena(arena), answer.ngList, isCompe: false);
                return;
            }
            // Only the three arena choices come here, so the default stands for two-on-two.
            Finish(choice switch
            {
                LOBBY_ADAPTER_TYPE_BATTLE_ARENA => "LOBBY_RECRUIT_BATTLE_ARENA",
                LOBBY_ADAPTER_TYPE_BATTLE_ENJOY => "LOBBY_RECRUIT_FREE_BATTLE",
                _ => "LOBBY_RECRUIT_2ON2_BATTLE",
            });
        }, BattleMenuUtility.Explain).BindTo(this);
    }
}
