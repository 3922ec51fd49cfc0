/*
 * Turns each incoming datagram into one typed event, so that game code subscribes to the messages
 * it wants and never sees the envelope. ReceivePacket takes the user id from the header and the
 * message from the body, finds the case for the message's type and calls the subscribers directly,
 * before it returns. Requests, notifications and Mlt messages come with the user id; Res and Psh
 * messages come alone. The events are static, so a subscriber stays attached until it removes
 * itself or the event is set to null.
 */
using System.Net;
using battle;

namespace Vandrix;

// An event for each message, raised on the main thread. The number in front of a message is the user on whose behalf it was sent.
public static partial class KyNetworkController
{
    /// <summary>
    /// An event nobody has subscribed to is null, and the ?. in ReceivePacket then drops the
    /// message without an error.
    /// </summary>
    public static event Action<int, ReqJoinGame>? ReqJoinGameCallback;
    /// <summary>
    /// BeginBattle assigns its callback to this event instead of adding it, so handlers attached
    /// earlier are lost at that moment. ClearCallbacks sets it to null, and Close does so through
    /// it.
    /// </summary>
    public static event Action<ResJoinGame>? ResJoinGameCallback;
    public static event Action<int, ReqAltPlayer>? ReqAltPlayerCallback;
    public static event Action<ResAltPlayer>? ResAltPlayerCallback;
    public static event Action<int, ReqChangeHostComplete>? ReqChangeHostCompleteCallback;
    public static event Action<ResChangeHostComplete>? ResChangeHostCompleteCallback;
    public static event Action<int, ReqJoinGameAudience>? ReqJoinGameAudienceCallback;
    /// <summary>
    /// Handled like ResJoinGameCallback, but by BeginAudience: assigned there, and emptied by
    /// ClearCallbacks.
    /// </summary>
    public static event Action<ResJoinGameAudience>? ResJoinGameAudienceCallback;
    public static event Action<int, ReqCheckRoomAlive>? ReqCheckRoomAliveCallback;
    public static event Action<ResCheckRoomAlive>? ResCheckRoomAliveCallback;
    public static event Action<int, ReqPing>? ReqPingCallback;
    public static event Action<ResPing>? ResPingCallback;
    public static event Action<int, ReqGameRule>? ReqGameRuleCallback;
    public static event Action<ResGameRule>? ResGameRuleCallback;
    public static event Action<int, ReqPlayerReturn>? ReqPlayerReturnCallback;
    /// <summary>
    /// Carries the two numbers that SendResPlayerReturn works out, packetIndex and
    /// guaranteePacketIndex, from which the returning player has to go on.
    /// </summary>
    public static event Action<ResPlayerReturn>? ResPlayerReturnCallback;
    public static event Action<int, ReqReceivedGameEnd>? ReqReceivedGameEndCallback;
    public static event Action<ResReceivedGameEnd>? ResReceivedGameEndCallback;

    /// <summary>
    /// The Psh events have no number in front. A handler that needs to know about a player has to
    /// find it in the message itself.
    /// </summary>
    public static event Action<PshGameCountdown>? PshGameCountdownCallback;
    public static event Action<PshGameStart>? PshGameStartCallback;
    public static event Action<PshGameEnd>? PshGameEndCallback;
    public static event Action<PshGameTeamAppearance>? PshGameTeamAppearanceCallback;
    public static event Action<PshGameReady>? PshGameReadyCallback;
    public static event Action<PshAllReceivedGameEnd>? PshAllReceivedGameEndCallback;
    public static event Action<PshSyncGame>? PshSyncGameCallback;
    public static event Action<PshSyncLastKill>? PshSyncLastKillCallback;
    public static event Action<PshRequestSyncHero>? PshRequestSyncHeroCallback;
    public static event Action<PshRequestSyncGame>? PshRequestSyncGameCallback;
    public static event Action<PshPlayerTimeOut>? PshPlayerTimeOutCallback;
    public static event Action<PshTimeOut>? PshTimeOutCallback;
    public static event Action<PshChangeHost>? PshChangeHostCallback;
    public static event Action<PshGameLost>? PshGameLostCallback;
    public static event Action<PshHostTimeOut>? PshHostTimeOutCallback;

    /// <summary>
    /// Unlike the Psh group, notifications do pass the header's user id, so a handler can tell
    /// whose notification it is.
    /// </summary>
    public static event Action<int, NtfReceived>? NtfReceivedCallback;
    public static event Action<int, NtfReceiveArrivalTime>? NtfReceiveArrivalTimeCallback;

    public static event Action<int, MltChat>? MltChatCallback;
    public static event Action<int, MltPos>? MltPosCallback;
    public static event Action<int, MltDamage>? MltDamageCallback;
    public static event Action<int, MltSyncPlayer>? MltSyncPlayerCallback;
    public static event Action<int, MltSyncLand>? MltSyncLandCallback;
    public static event Action<int, MltPosSkillRangeObject>? MltPosSkillRangeObjectCallback;
    /// <summary>
    /// The number in front belongs to the score at the top of the message. Each entry of scoreList
    /// names its own userId, as SendMltBattleScoreSync fills them.
    /// </summary>
    public static event Action<int, MltSyncBattleScore>? MltSyncBattleScoreCallback;
    public static event Action<int, MltSyncHero>? MltSyncHeroCallback;
    public static event Action<int, MltCheckArrivalTime>? MltCheckArrivalTimeCallback;
    public static event Action<int, MltSyncSkillObject>? MltSyncSkillObjectCallback;
    public static event Action<int, MltCreateSkillObject>? MltCreateSkillObjectCallback;
    public static event Action<int, MltSyncHeroBuff>? MltSyncHeroBuffCallback;
    /// <summary>
    /// A list raises this event once as a whole. It is not split into calls of MltDamageCallback,
    /// so code interested in damage has to subscribe to both.
    /// </summary>
    public static event Action<int, MltDamageList>? MltDamageListCallback;
    public static event Action<int, MltThrowAlchemyItem>? MltThrowAlchemyItemCallback;
    public static event Action<int, MltPlayThrowAnimation>? MltPlayThrowAnimationCallback;

    public static event Action<int, MltAction>? MltActionCallback;
    /// <summary>
    /// The number is the user passed to SendActionDead, whose hero is in the event header; the
    /// attacker is found in attackerId and attackerHeroId, where 0 means none was determined.
    /// </summary>
    public static event Action<int, MltDead>? MltDeadCallback;
    public static event Action<int, MltCaptureLand>? MltCaptureLandCallback;
    public static event Action<int, MltLandAction>? MltLandActionCallback;

    /// <summary>Raises the one event that a datagram stands for; a heartbeat has none.</summary>
    public static void ReceivePacket(datagram.GameData? aPacket, IPEndPoint? aSender)
    {
        // A missing packet or header gives 0. For example, a header with userId 7 around an
        // MltChat calls MltChatCallback with 7 and the message.
        int userId = aPacket?.header?.userId ?? 0;
        // A missing packet or body makes this null, and null matches none of the type patterns, so
        // nothing is raised.
        switch (aPacket?.data?.GetMessage())
        {
            case ReqJoinGame message: ReqJoinGameCallback?.Invoke(userId, message); break;
            // An answer is passed on without the user id, although it was read above. The same
            // holds for the other Res cases.
            case ResJoinGame message: ResJoinGameCallback?.Invoke(message); break;
            case ReqAltPlayer message: ReqAltPlayerCallback?.Invoke(userId, message); break;
            case ResAltPlayer message: ResAltPlayerCallback?.Invoke(message); break;
            case ReqChangeHostComplete message: ReqChangeHostCompleteCallback?.Invoke(userId, message); break;
            case ResChangeHostComplete message: ResChangeHostCompleteCallback?.Invoke(message); break;
            case ReqJoinGameAudience message: ReqJoinGameAudienceCallback?.Invoke(userId, message); break;
            case ResJoinGameAudience message: ResJoinGameAudienceCallback?.Invoke(message); break;
            case ReqCheckRoomAlive message: ReqCheckRoomAliveCallback?.Invoke(userId, message); break;
            case ResCheckRoomAlive message: ResCheckRoomAliveCallback?.Invoke(message); break;
            case ReqPing message: ReqPingCallback?.Invoke(userId, message); break;
            case ResPing message: ResPingCallback?.Invoke(message); break;
            case ReqGameRule message: ReqGameRuleCallback?.Invoke(userId, message); break;
            case ResGameRule message: ResGameRuleCallback?.Invoke(message); break;
            case ReqPlayerReturn message: ReqPlayerReturnCallback?.Invoke(userId, message); break;
            case ResPlayerReturn message: ResPlayerReturnCallback?.Invoke(message); break;
            case ReqReceivedGameEnd message: ReqReceivedGameEndCallback?.Invoke(userId, message); break;
            case ResReceivedGameEnd message: ResReceivedGameEndCallback?.Invoke(message); break;
            // From here to PshHostTimeOut the user id is left out to fit the events' signatures.
            case PshGameCountdown message: PshGameCountdownCallback?.Invoke(message); break;
            case PshGameStart message: PshGameStartCallback?.Invoke(message); break;
            case PshGameEnd message: PshGameEndCallback?.Invoke(message); break;
            case PshGameTeamAppearance message: PshGameTeamAppearanceCallback?.Invoke(message); break;
            case PshGameReady message: PshGameReadyCallback?.Invoke(message); break;
            case PshAllReceivedGameEnd message: PshAllReceivedGameEndCallback?.Invoke(message); break;
            case PshSyncGame message: PshSyncGameCallback?.Invoke(message); break;
            case PshSyncLastKill message: PshSyncLastKillCallback?.Invoke(message); break;
            case PshRequestSyncHero message: PshRequestSyncHeroCallback?.Invoke(message); break;
            case PshRequestSyncGame message: PshRequestSyncGameCallback?.Invoke(message); break;
            case PshPlayerTimeOut message: PshPlayerTimeOutCallback?.Invoke(message); break;
            case PshTimeOut message: PshTimeOutCallback?.Invoke(message); break;
            case PshChangeHost message: PshChangeHostCallback?.Invoke(message); break;
            case PshGameLost message: PshGameLostCallback?.Invoke(message); break;
            case PshHostTimeOut message: PshHostTimeOutCallback?.Invoke(message); break;
            // From here on the user id is passed again, for notifications and for all Mlt
            // messages.
            case NtfReceived message: NtfReceivedCallback?.Invoke(userId, message); break;
            case NtfReceiveArrivalTime message: NtfReceiveArrivalTimeCallback?.Invoke(userId, message); break;
            case MltChat message: MltChatCallback?.Invoke(userId, message); break;
            case MltPos message: MltPosCallback?.Invoke(userId, message); break;
            case MltDamage message: MltDamageCallback?.Invoke(userId, message); break;
            case MltSyncPlayer message: MltSyncPlayerCallback?.Invoke(userId, message); break;
            case MltSyncLand message: MltSyncLandCallback?.Invoke(userId, message); break;
            case MltPosSkillRangeObject message: MltPosSkillRangeObjectCallback?.Invoke(userId, message); break;
            case MltSyncBattleScore message: MltSyncBattleScoreCallback?.Invoke(userId, message); break;
            case MltSyncHero message: MltSyncHeroCallback?.Invoke(userId, message); break;
            case MltCheckArrivalTime message: MltCheckArrivalTimeCallback?.Invoke(userId, message); break;
            case MltSyncSkillObject message: MltSyncSkillObjectCallback?.Invoke(userId, message); break;
            case MltCreateSkillObject message: MltCreateSkillObjectCallback?.Invoke(userId, message); break;
            case MltSyncHeroBuff message: MltSyncHeroBuffCallback?.Invoke(userId, message); break;
            case MltDamageList message: MltDamageListCallback?.Invoke(userId, message); break;
            case MltThrowAlchemyItem message: MltThrowAlchemyItemCallback?.Invoke(userId, message); break;
            case MltPlayThrowAnimation message: MltPlayThrowAnimationCallback?.Invoke(userId, message); break;
            case MltAction message: MltActionCallback?.Invoke(userId, message); break;
            case MltDead message: MltDeadCallback?.Invoke(userId, message); break;
            case MltCaptureLand message: MltCaptureLandCallback?.Invoke(userId, message); break;
            // There is no default case, so a message without one, such as the heartbeat, ends here
            // in silence. A new message type therefore needs both an event above and a case in
            // this switch, or it is dropped without a trace.
            case MltLandAction message: MltLandActionCallback?.Invoke(userId, message); break;
        }
    }
}
