using battle;
using Protocol;

namespace Servers.Relay;

/// <summary>Who may say what. A guest speaks for the own hero alone; the game, the lands and all other heroes are the host's.</summary>
internal sealed partial class RelayRoom
{
    private bool MaySay(Peer player, in Arrival arrival) => arrival.Message switch
    {
        ResJoinGame or ResJoinGameAudience or ResAltPlayer or ResChangeHostComplete or ResCheckRoomAlive or ResPing or ResReceivedGameEnd
            or PshAllReceivedGameEnd or PshTimeOut or PshChangeHost or PshGameLost => false,
        _ when player.UserId == _hostId => true,
        ReqAltPlayer or ResGameRule or ResPlayerReturn or PshGameTeamAppearance or PshGameCountdown or PshGameStart or PshSyncGame
            or PshGameEnd or MltSyncLand or MltCaptureLand or MltLandAction => false,

        // A mine is set off by whoever steps on it, in its owner's name.
        MltAction { actionId: (int)ACTION_ID.DIZIZOU_MINEBOMB_EXPLODE, id.type: Vandrix.KyBattleFxMineBombDeploy.Touched } => true,
        _ => arrival.Header.userId == player.UserId && IsAbout(player.UserId, arrival.Message),
    };

    private static bool IsAbout(int userId, Record message) => message switch
    {
        PshGameReady ready => ready.userId == userId,
        MltSyncHero sync => sync.heroes.TrueForAll(hero => hero.userId == userId),
        MltSyncHeroBuff sync => sync.heroBuffs.TrueForAll(hero => hero.userId == userId),
        MltSyncSkillObject sync =>
            sync.ownerUserIds.TrueForAll(owner => owner == userId) && sync.objs.TrueForAll(placed => placed.ownerId?.id == userId),
        MltCreateSkillObject made => made.obj?.ownerId?.id == userId,
        MltSyncBattleScore scores => scores.scoreList.Count == 0,
        MltDamage damage => damage.to_id?.id == userId,
        MltDamageList hits => hits.damageList.TrueForAll(damage => damage.to_id?.id == userId),
        _ => true,
    };
}
