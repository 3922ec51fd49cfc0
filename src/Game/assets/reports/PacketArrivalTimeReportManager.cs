/*
 * Probes the other players of a battle at a fixed interval and gathers their answers into one
 * report. On the observing client StartObserve clears the old state and starts StateRequestPacket,
 * which sends a probe, waits, and sends the report once the battle is over or the connection gone.
 * A client that gets a probe replies through ResponsePacket, and the observer hands each reply to
 * AddRecord, which files it under the player's id. Both roles share the battle id, the counters
 * and the reused messages, and _initializeMember resets them together. The static entry points do
 * nothing while there is no instance.
 */
using System.Collections;
using System.Diagnostics;
using battle;
using message;
using Network.WebSocket;
using structure;

namespace Vandrix;

/// <summary>
/// Measures how long datagrams take between the players of an online battle. Every client answers probes; one that observes
/// sends them and reports the answers to the game server.
/// </summary>
public sealed class PacketArrivalTimeReportManager : Singleton<PacketArrivalTimeReportManager>
{
    /// <summary>
    /// Also the longest that the report lags behind the end of the battle, give or take a frame,
    /// since the routine looks again only after the wait.
    /// </summary>
    private const float SecondsBetweenProbes = 5;

    /// <summary>When the component began; 0 while there is none. The relay reads the clock on its own thread.</summary>
    private static long s_base;

    /// <summary>The answers by player, in the order of their first one.</summary>
    private readonly Dictionary<int, ArrivalTimeInfo> m_dicReport = [];
    /// <summary>
    /// Made on first use and then filled anew for each probe, so no value in it outlasts the next
    /// one.
    /// </summary>
    private MltCheckArrivalTime? m_reqData;
    private NtfReceiveArrivalTime? m_resData;
    /// <summary>
    /// m_sendCount numbers the probes sent by this client, m_receiveCount those it has answered;
    /// both start again with a new battle.
    /// </summary>
    private int m_userId, m_sendCount, m_receiveCount;
    private string m_battleId = "";
    private bool m_isActive;

    /// <summary>Milliseconds on this client's clock.</summary>
    public static float nowTimeMillis =>
        Volatile.Read(ref s_base) is var start and > 0 ? (float)Stopwatch.GetElapsedTime(start).TotalMilliseconds : 0;

    /// <summary>
    /// True from the start of observing until it is stopped, its routine ends, or a probe of
    /// another battle resets the state.
    /// </summary>
    public static bool IsActive => IsValid && Instance.m_isActive;

    /// <summary>
    /// Only asks. StartObserve does not repeat these tests, so a caller has to make them first.
    /// </summary>
    public static bool CanStart() => IsValid && KyNetworkController.IsServer() && KyGameStatus.IsValid && KyGameStatus.Instance.userId != 0
        && KyBattleController.RoomId.Length > 0;

    /// <summary>Sends a probe to all players every few seconds until the battle ends, and then a report.</summary>
    public static void StartObserve(int aUserId, string aBattleId)
    {
        if (IsValid) Instance._startObserve(aUserId, aBattleId);
    }

    /// <summary>Without a report.</summary>
    public static void StopObserve()
    {
        if (IsValid) Instance._stopObserve();
    }

    /// <summary>Answers a player's probe.</summary>
    public static void ResponsePacket(int aUserId, MltCheckArrivalTime aData)
    {
        if (IsValid) Instance._responsePacket(aUserId, aData);
    }

    /// <summary>Keeps a player's answer.</summary>
    public static void AddRecord(int aUserId, NtfReceiveArrivalTime aData)
    {
        if (IsValid) Instance._addRecord(aUserId, aData);
    }

    protected override void StartStep() => Volatile.Write(ref s_base, Stopwatch.GetTimestamp());

    protected override void DestructionStep()
    {
        // Only the registered instance may reset the clock; the end of a surplus one would
        // otherwise set nowTimeMillis to 0 for all who read it.
        if (Instance == this) Volatile.Write(ref s_base, 0);
        base.DestructionStep();
    }

    private void _startObserve(int userId, string battleId)
    {
        // The old routine has to end before the state is cleared, or it would go on to probe with
        // the new battle's id and counter.
        _stopObserve();
        _initializeMember();
        (m_userId, m_battleId, m_isActive) = (userId, battleId, true);
        StartRoutine(StateRequestPacket());
    }

    /// <summary>
    /// The report is sent only at the end of the routine, so stopping it early sends none. Answers
    /// gathered so far stay until the next reset.
    /// </summary>
    private void _stopObserve()
    {
        StopRoutine(nameof(StateRequestPacket));
        m_isActive = false;
    }

    private void _initializeMember()
    {
        m_dicReport.Clear();
        (m_reqData, m_resData) = (null, null);
        m_userId = 0;
        m_isActive = false;
        m_battleId = "";
        m_sendCount = 0;
        m_receiveCount = 0;
    }

    private IEnumerator StateRequestPacket()
    {
        // Tested before each probe, the first included: if the battle is already over, no probe
        // goes out.
        while (KyNetworkController.IsOnline() && !KyBattleController.IsGameEnded)
        {
            _requestPacket(m_userId);
            yield return new WaitSeconds(SecondsBetweenProbes);
        }
        _sendReport();
        m_isActive = false;
    }

    private void _requestPacket(int userId)
    {
        m_reqData ??= new MltCheckArrivalTime();
        (m_reqData.battleId, m_reqData.sendCount, m_reqData.requestSendTime) = (m_battleId, ++m_sendCount, nowTimeMillis);
        KyNetworkController.SendMltCheckArrivalTime(m_reqData, userId);
    }

    private void _responsePacket(int userId, MltCheckArrivalTime data)
    {
        // The first probe of another battle resets the counters, so its answer carries
        // responseCount 1. An observer already has its own battle's id from _startObserve, and so
        // keeps its records when a probe of that battle comes in.
        if (data.battleId != m_battleId)
        {
            _initializeMember();
            m_battleId = data.battleId;
        }
        m_resData ??= new NtfReceiveArrivalTime();
        // The sender's time is returned unchanged, so that the sender can set it against its own
        // clock when the answer arrives.
        m_resData.requestSendTime = data.requestSendTime;
        m_resData.requestRelayTime = data.requestRelayTime;
        m_resData.requestReceiveTime = data.requestReceiveTime;
        (m_resData.responseSendTime, m_resData.requestCount, m_resData.responseCount) = (nowTimeMillis, data.sendCount, ++m_receiveCount);
        KyNetworkController.SendNtfReceiveArrivalTime(m_resData, userId);
    }

    private void _addRecord(int userId, NtfReceiveArrivalTime data)
    {
        // A player gets an entry with the first answer; one who never answers is missing from the
        // report.
        if (!m_dicReport.TryGetValue(userId, out ArrivalTimeInfo? info))
            m_dicReport[userId] = info = new ArrivalTimeInfo { userId = userId };
        // Overwritten, not added up, as the answering client already sends a running count. If 12
        // probes went out and the last answer says 10, two had not been counted there.
        info.reqReceiveCount = data.responseCount;
        // requestSendTime and responseReceiveTime are both by this client's clock: 10000 and 10120
        // mean 120 ms for the whole way there and back. responseSendTime is by the answering
        // client's clock, which began at another moment.
        info.timeInfoList.Add(new ArrivalTimeInfo.timeInfo
        {
            requestSendTime = data.requestSendTime,
            requestRelayTime = data.requestRelayTime,
            requestReceiveTime = data.requestReceiveTime,
            responseSendTime = data.responseSendTime,
            responseRelayTime = data.responseRelayTime,
            responseReceiveTime = nowTimeMillis,
        });
    }

    private void _sendReport()
    {
        // Without a single answer there is nothing to tell, and no request is made.
        if (m_dicReport.Count == 0) return;
        var request = new ReqSendPacketArrivalTimeReport { battleId = m_battleId, sendCount = m_sendCount };
        request.reportList.AddRange(m_dicReport.Values.Select(static info => new PacketArrivalTimeReport
        {
            userId = info.userId,
            os_info = SystemInfo.OperatingSystem,
            app_version = Application.Version,
            receiveCount = info.reqReceiveCount,
            responseCount = info.responseCount,
            arrivalTimeMin = info.ArrivalTimeMin,
            arrivalTimeMax = info.ArrivalTimeMax,
            arrivalTimeAverage = info.ArrivalTimeAverage,
            processTimeMin = info.ProcessTimeMin,
            processTimeMax = info.ProcessTimeMax,
            processTimeAverage = info.ProcessTimeAverage,
            relayTimeMin = info.RelayTimeMin,
            relayTimeMax = info.RelayTimeMax,
            relayTimeAverage = info.RelayTimeAverage,
        }));
        ObservableSocket.Request(request).Subscribe(static _ => { }, static _ => { });
    }
}
