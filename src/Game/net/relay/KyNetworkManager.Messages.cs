/*
 * Gives each battle message its own typed sender, so that who receives it and whether it is
 * guaranteed are settled here and not by the caller. Every sender ends in SendNormal or
 * SendGuaranteed, and both hand a filled body to SendPacket, which passes it to the relay only
 * while IsServer() holds. Normal messages share one body that is filled, sent and emptied within
 * the call; guaranteed ones get a body of their own, because it is kept for resending. A receiver
 * of 0 means everybody, and a user of 0 means this client's own.
 */
using battle;
using Protocol;

namespace Vandrix;

// A sender for each message.
public sealed partial class KyNetworkManager
{
    // PERF: a normal message is encoded at once and then forgotten, so all use the same body.
    private readonly datagram.Data m_normalData = new();

    /// <summary>
    /// Wraps the message in a body apart from m_normalData, so it can outlive the call: the
    /// heartbeat, the repeated join and the guaranteed messages all hold on to theirs.
    /// </summary>
    public static datagram.Data MakeData(IMessage<datagram.Data> aData) => datagram.Data.Of(aData);

    /// <summary>Does nothing outside a live battle, without a socket, or when the room is lost.</summary>
    /// <param name="aPacket">a guaranteed one is kept for resending and must not change</param>
    /// <param name="aToId">0 for everybody</param>
    /// <param name="aUserId">on whose behalf; 0 for this client's user</param>
    public void SendPacket(datagram.Data aPacket, bool aIsGuarantee, int aToId, int aUserId)
    {
        // Joins, pings and the regular heartbeat call m_relay.Send themselves and so are not held
        // back by this condition. The relay's result is dropped here, so a caller can't tell
        // whether anything went out.
        if (IsServer()) m_relay.Send(aPacket, aIsGuarantee, aToId, aUserId);
    }

    // Requests go to the host.
    public void SendReqJoinGame(ReqJoinGame aData) => SendNormal(aData, toId: m_relay.HostId);
    /// <summary>
    /// HostId is read at each call, so after ChangeHostUser the next request goes to the new host.
    /// While it is 0, a request would go to everybody.
    /// </summary>
    public void SendReqAltPlayer(ReqAltPlayer aData) => SendNormal(aData, toId: m_relay.HostId);
    public void SendReqChangeHostComplete(ReqChangeHostComplete aData) => SendNormal(aData, toId: m_relay.HostId);
    public void SendReqJoinGameAudience(ReqJoinGameAudience aData) => SendNormal(aData, toId: m_relay.HostId);
    public void SendReqCheckRoomAlive(ReqCheckRoomAlive aData) => SendNormal(aData, toId: m_relay.HostId);
    /// <summary>
    /// BeginPing does not measure through this one: it runs before a battle, when SendPacket would
    /// drop the request, so SendPing goes to the relay directly.
    /// </summary>
    public void SendReqPing(ReqPing aData) => SendNormal(aData, toId: m_relay.HostId);
    public void SendReqGameRule(ReqGameRule aData) => SendNormal(aData, toId: m_relay.HostId);
    public void SendReqPlayerReturn(ReqPlayerReturn aData) => SendNormal(aData, toId: m_relay.HostId);
    public void SendReqReceivedGameEnd(ReqReceivedGameEnd aData) => SendNormal(aData, toId: m_relay.HostId);

    // Answers go to who has asked.
    public void SendResJoinGame(ResJoinGame aData, int aClientId) => SendNormal(aData, toId: aClientId);
    /// <summary>
    /// With aClientId 7 only user 7 is addressed; 0 would turn the answer into a broadcast.
    /// </summary>
    public void SendResAltPlayer(ResAltPlayer aData, int aClientId) => SendNormal(aData, toId: aClientId);
    public void SendResChangeHostComplete(ResChangeHostComplete aData, int aClientId) => SendNormal(aData, toId: aClientId);
    public void SendResJoinGameAudience(ResJoinGameAudience aData, int aClientId) => SendNormal(aData, toId: aClientId);
    public void SendResCheckRoomAlive(ResCheckRoomAlive aData, int aClientId) => SendNormal(aData, toId: aClientId);
    public void SendResPing(ResPing aData, int aClientId) => SendNormal(aData, toId: aClientId);
    public void SendResGameRule(ResGameRule aData, int aClientId) => SendNormal(aData, toId: aClientId);
    public void SendResPlayerReturn(ResPlayerReturn aData, int aClientId) => SendNormal(aData, toId: aClientId);
    public void SendResReceivedGameEnd(ResReceivedGameEnd aData, int aClientId) => SendNormal(aData, toId: aClientId);

    // Pushes go to everybody.
    public void SendPshGameCountdown(PshGameCountdown aData) => SendNormal(aData);
    public void SendPshGameStart(PshGameStart aData) => SendNormal(aData);
    public void SendPshGameEnd(PshGameEnd aData) => SendNormal(aData);
    public void SendPshGameTeamAppearance(PshGameTeamAppearance aData) => SendNormal(aData);
    public void SendPshGameReady(PshGameReady aData) => SendNormal(aData);
    public void SendPshAllReceivedGameEnd(PshAllReceivedGameEnd aData) => SendNormal(aData);
    public void SendPshSyncGame(PshSyncGame aData) => SendNormal(aData);
    public void SendPshSyncLastKill(PshSyncLastKill aData) => SendNormal(aData);
    public void SendPshRequestSyncHero(PshRequestSyncHero aData) => SendNormal(aData);
    /// <summary>
    /// StateRequestSyncGame passes the same object every second, which a normal message allows
    /// because nothing of it is kept after the call.
    /// </summary>
    public void SendPshRequestSyncGame(PshRequestSyncGame aData) => SendNormal(aData);
    public void SendPshPlayerTimeOut(PshPlayerTimeOut aData) => SendNormal(aData);
    public void SendPshTimeOut(PshTimeOut aData) => SendNormal(aData);
    public void SendPshChangeHost(PshChangeHost aData) => SendNormal(aData);
    public void SendPshGameLost(PshGameLost aData) => SendNormal(aData);
    /// <summary>
    /// SelfTimeOut sends this in place of SendPshPlayerTimeOut when the host drops out for any
    /// reason but LEFT; CheckHostRefusal sends it when the host has heard no other user for too
    /// long.
    /// </summary>
    public void SendPshHostTimeOut(PshHostTimeOut aData) => SendNormal(aData);

    // Notices go to the host, unless they name somebody.
    public void SendNtfReceived(NtfReceived aData) => SendNormal(aData, toId: m_relay.HostId);
    public void SendNtfReceiveArrivalTime(NtfReceiveArrivalTime aData) => SendNormal(aData, toId: m_relay.HostId);
    /// <summary>
    /// Here the caller's aToId replaces the host, and 0 reaches everybody.
    /// </summary>
    public void SendNtfReceiveArrivalTime(NtfReceiveArrivalTime aData, int aToId) => SendNormal(aData, toId: aToId);

    // Multicasts go to everybody on behalf of a user; 0 stands for this client's own.
    public void SendMltHeartbeat(MltHeartbeat aData, int aUserId) => SendNormal(aData, userId: aUserId);
    /// <summary>
    /// With aUserId 5 the message still goes to everybody, but counts as coming from user 5, such
    /// as a computer player that this client runs.
    /// </summary>
    public void SendMltChat(MltChat aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltPos(MltPos aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltDamage(MltDamage aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltSyncPlayer(MltSyncPlayer aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltSyncLand(MltSyncLand aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltPosSkillRangeObject(MltPosSkillRangeObject aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltSyncBattleScore(MltSyncBattleScore aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltSyncHero(MltSyncHero aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltCheckArrivalTime(MltCheckArrivalTime aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltSyncSkillObject(MltSyncSkillObject aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltCreateSkillObject(MltCreateSkillObject aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltSyncHeroBuff(MltSyncHeroBuff aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltDamageList(MltDamageList aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltThrowAlchemyItem(MltThrowAlchemyItem aData, int aUserId) => SendNormal(aData, userId: aUserId);
    public void SendMltPlayThrowAnimation(MltPlayThrowAnimation aData, int aUserId) => SendNormal(aData, userId: aUserId);

    // These must arrive. They are kept for resending, so the caller leaves them as they are.
    public void SendMltAction(MltAction aData, int aUserId) => SendGuaranteed(aData, aUserId);
    /// <summary>
    /// Resending stops at the limit set by SetPacketResendTimesLimit, so even this one can be given
    /// up; CountGivenUp then counts it towards IsResendOver.
    /// </summary>
    public void SendMltDead(MltDead aData, int aUserId) => SendGuaranteed(aData, aUserId);
    public void SendMltCaptureLand(MltCaptureLand aData, int aUserId) => SendGuaranteed(aData, aUserId);
    public void SendMltLandAction(MltLandAction aData, int aUserId) => SendGuaranteed(aData, aUserId);

    /// <summary>
    /// Must not be entered again before it returns, nor from two threads at once, since a second
    /// message would overwrite the shared body.
    /// </summary>
    private void SendNormal(IMessage<datagram.Data> message, int toId = 0, int userId = 0)
    {
        // The id names both the message kind and the slot that is filled, so the same id must
        // empty it afterwards. That happens in the finally, even when sending throws; otherwise
        // the old message would still sit in its slot when one of another kind is sent.
        int id = m_normalData.protocolId = message.GetMessageId();
        m_normalData.Set(id, (Record)message);
        try { SendPacket(m_normalData, false, toId, userId); }
        finally { m_normalData.Set(id, null); }
    }

    /// <summary>
    /// The shared body won't do here: the next normal message would change what is waiting to be
    /// sent again. The receiver is always 0, everybody.
    /// </summary>
    private void SendGuaranteed(IMessage<datagram.Data> message, int userId) => SendPacket(MakeData(message), true, 0, userId);
}
