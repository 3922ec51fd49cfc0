/*
 * Forwards each finished message to the relay client through the Client property, adding no checks
 * and changing nothing. The parameters show how a group is addressed: a Res message names the
 * client that gets it, an Mlt message names the user it is sent for, and requests and Psh messages
 * take neither. Code that first has to collect data from the battle uses the composite senders,
 * which end in these methods. Every call throws InvalidOperationException while no client has been
 * set.
 */
using battle;

namespace Vandrix;

// One sender for each message. The client knows how each of them travels, and to whom.
public static partial class KyNetworkController
{
    /// <summary>
    /// Only passes on a message that is already built. In the join that starts a battle,
    /// BeginBattle uses the client's SendJoinGame, which is given the host id and the bot players
    /// instead.
    /// </summary>
    public static void SendReqJoinGame(ReqJoinGame aData) => Client.SendReqJoinGame(aData);
    /// <summary>
    /// The overload that takes a client id ends here, after it has altered the player in the
    /// client. Calling this one directly sends the request without that change.
    /// </summary>
    public static void SendReqAltPlayer(ReqAltPlayer aData) => Client.SendReqAltPlayer(aData);
    public static void SendReqChangeHostComplete(ReqChangeHostComplete aData) => Client.SendReqChangeHostComplete(aData);
    public static void SendReqJoinGameAudience(ReqJoinGameAudience aData) => Client.SendReqJoinGameAudience(aData);
    public static void SendReqCheckRoomAlive(ReqCheckRoomAlive aData) => Client.SendReqCheckRoomAlive(aData);
    public static void SendReqPing(ReqPing aData) => Client.SendReqPing(aData);
    public static void SendReqGameRule(ReqGameRule aData) => Client.SendReqGameRule(aData);
    public static void SendReqPlayerReturn(ReqPlayerReturn aData) => Client.SendReqPlayerReturn(aData);
    public static void SendReqReceivedGameEnd(ReqReceivedGameEnd aData) => Client.SendReqReceivedGameEnd(aData);
    /// <summary>
    /// For the Res group, aClientId is the receiver, not the sender. Mixing it up with the aUserId
    /// of the Mlt group still compiles, because both are plain ints.
    /// </summary>
    public static void SendResJoinGame(ResJoinGame aData, int aClientId) => Client.SendResJoinGame(aData, aClientId);
    public static void SendResAltPlayer(ResAltPlayer aData, int aClientId) => Client.SendResAltPlayer(aData, aClientId);

    public static void SendResChangeHostComplete(ResChangeHostComplete aData, int aClientId) =>
        Client.SendResChangeHostComplete(aData, aClientId);

    public static void SendResJoinGameAudience(ResJoinGameAudience aData, int aClientId) =>
        Client.SendResJoinGameAudience(aData, aClientId);

    public static void SendResCheckRoomAlive(ResCheckRoomAlive aData, int aClientId) => Client.SendResCheckRoomAlive(aData, aClientId);
    public static void SendResPing(ResPing aData, int aClientId) => Client.SendResPing(aData, aClientId);
    public static void SendResGameRule(ResGameRule aData, int aClientId) => Client.SendResGameRule(aData, aClientId);
    /// <summary>
    /// Sends the numbers as they are given. The overload that takes only a client id works them out
    /// first and then calls this one.
    /// </summary>
    public static void SendResPlayerReturn(ResPlayerReturn aData, int aClientId) => Client.SendResPlayerReturn(aData, aClientId);
    public static void SendResReceivedGameEnd(ResReceivedGameEnd aData, int aClientId) => Client.SendResReceivedGameEnd(aData, aClientId);
    /// <summary>
    /// The Psh group takes neither receiver nor user id, which matches the events that are raised
    /// for it on arrival, where no number is passed either.
    /// </summary>
    public static void SendPshGameCountdown(PshGameCountdown aData) => Client.SendPshGameCountdown(aData);
    public static void SendPshGameStart(PshGameStart aData) => Client.SendPshGameStart(aData);
    public static void SendPshGameEnd(PshGameEnd aData) => Client.SendPshGameEnd(aData);
    public static void SendPshGameTeamAppearance(PshGameTeamAppearance aData) => Client.SendPshGameTeamAppearance(aData);
    public static void SendPshGameReady(PshGameReady aData) => Client.SendPshGameReady(aData);
    public static void SendPshAllReceivedGameEnd(PshAllReceivedGameEnd aData) => Client.SendPshAllReceivedGameEnd(aData);
    public static void SendPshSyncGame(PshSyncGame aData) => Client.SendPshSyncGame(aData);
    public static void SendPshSyncLastKill(PshSyncLastKill aData) => Client.SendPshSyncLastKill(aData);
    public static void SendPshRequestSyncHero(PshRequestSyncHero aData) => Client.SendPshRequestSyncHero(aData);
    public static void SendPshRequestSyncGame(PshRequestSyncGame aData) => Client.SendPshRequestSyncGame(aData);
    public static void SendPshPlayerTimeOut(PshPlayerTimeOut aData) => Client.SendPshPlayerTimeOut(aData);
    public static void SendPshTimeOut(PshTimeOut aData) => Client.SendPshTimeOut(aData);
    public static void SendPshChangeHost(PshChangeHost aData) => Client.SendPshChangeHost(aData);
    public static void SendPshGameLost(PshGameLost aData) => Client.SendPshGameLost(aData);
    public static void SendPshHostTimeOut(PshHostTimeOut aData) => Client.SendPshHostTimeOut(aData);
    /// <summary>
    /// Takes no receiver, so who gets the notification is left to the client.
    /// </summary>
    public static void SendNtfReceived(NtfReceived aData) => Client.SendNtfReceived(aData);
    public static void SendNtfReceiveArrivalTime(NtfReceiveArrivalTime aData) => Client.SendNtfReceiveArrivalTime(aData);

    /// <summary>
    /// Names the receiver itself, where the overload above leaves the choice to the client.
    /// </summary>
    public static void SendNtfReceiveArrivalTime(NtfReceiveArrivalTime aData, int aToId) =>
        Client.SendNtfReceiveArrivalTime(aData, aToId);

    /// <summary>
    /// For the Mlt group, aUserId is the user on whose behalf the message goes out. It differs from
    /// the sender's own id when this client runs a computer's hero. For a heartbeat, the receiving
    /// side raises no event.
    /// </summary>
    public static void SendMltHeartbeat(MltHeartbeat aData, int aUserId) => Client.SendMltHeartbeat(aData, aUserId);
    /// <summary>
    /// Does not look at the text; SendChat is the one that holds back an empty message and replaces
    /// a missing ex_msg.
    /// </summary>
    public static void SendMltChat(MltChat aData, int aUserId) => Client.SendMltChat(aData, aUserId);
    public static void SendMltPos(MltPos aData, int aUserId) => Client.SendMltPos(aData, aUserId);
    public static void SendMltDamage(MltDamage aData, int aUserId) => Client.SendMltDamage(aData, aUserId);
    public static void SendMltSyncPlayer(MltSyncPlayer aData, int aUserId) => Client.SendMltSyncPlayer(aData, aUserId);
    /// <summary>
    /// Code shared with the lobby comes here through the hub, which passes 0 as the user.
    /// </summary>
    public static void SendMltSyncLand(MltSyncLand aData, int aUserId) => Client.SendMltSyncLand(aData, aUserId);

    public static void SendMltPosSkillRangeObject(MltPosSkillRangeObject aData, int aUserId) =>
        Client.SendMltPosSkillRangeObject(aData, aUserId);

    /// <summary>
    /// aUserId has to be the owner of the score at the top of the message, because only the entries
    /// in the list carry a userId of their own.
    /// </summary>
    public static void SendMltSyncBattleScore(MltSyncBattleScore aData, int aUserId) => Client.SendMltSyncBattleScore(aData, aUserId);
    public static void SendMltSyncHero(MltSyncHero aData, int aUserId) => Client.SendMltSyncHero(aData, aUserId);
    public static void SendMltCheckArrivalTime(MltCheckArrivalTime aData, int aUserId) => Client.SendMltCheckArrivalTime(aData, aUserId);
    public static void SendMltSyncSkillObject(MltSyncSkillObject aData, int aUserId) => Client.SendMltSyncSkillObject(aData, aUserId);

    public static void SendMltCreateSkillObject(MltCreateSkillObject aData, int aUserId) =>
        Client.SendMltCreateSkillObject(aData, aUserId);

    public static void SendMltSyncHeroBuff(MltSyncHeroBuff aData, int aUserId) => Client.SendMltSyncHeroBuff(aData, aUserId);
    public static void SendMltDamageList(MltDamageList aData, int aUserId) => Client.SendMltDamageList(aData, aUserId);
    /// <summary>
    /// The hub calls this one and SendMltPlayThrowAnimation during a battle, with message and user
    /// id unchanged.
    /// </summary>
    public static void SendMltThrowAlchemyItem(MltThrowAlchemyItem aData, int aUserId) => Client.SendMltThrowAlchemyItem(aData, aUserId);

    public static void SendMltPlayThrowAnimation(MltPlayThrowAnimation aData, int aUserId) =>
        Client.SendMltPlayThrowAnimation(aData, aUserId);

    public static void SendMltAction(MltAction aData, int aUserId) => Client.SendMltAction(aData, aUserId);
    /// <summary>
    /// SendActionDead fills the attacker and the event header before it calls this; a message built
    /// elsewhere has to bring them along.
    /// </summary>
    public static void SendMltDead(MltDead aData, int aUserId) => Client.SendMltDead(aData, aUserId);
    /// <summary>
    /// SendCaptureLand passes 0 here, since a capture is not sent for one particular hero.
    /// </summary>
    public static void SendMltCaptureLand(MltCaptureLand aData, int aUserId) => Client.SendMltCaptureLand(aData, aUserId);
    public static void SendMltLandAction(MltLandAction aData, int aUserId) => Client.SendMltLandAction(aData, aUserId);
}
