using System.Collections;
using System.Net.Sockets;
using Network.WebSocket;
using Protocol;
using structure;

namespace Vandrix;

// Measuring the way to the relay and back, before a match is asked for.
public sealed partial class KyNetworkManager
{
    private const int PingPasses = 2;

    // The table of parameters may replace these. Times are seconds.
    private int PING_COUNT_MAX = 5;
    private float PING_SEND_INTERVAL = 0.25f, PING_WAIT_TIME = 2, PING_CACHE_LIMIT_SECONDS = 180;

    /// <summary>The echoes of this pass, in milliseconds.</summary>
    private readonly List<float> m_receivedPingTimeList = [];

    /// <summary>The last result and its time on the server's clock. Callers get copies.</summary>
    private PingScoreInfo m_pingScoreInfo = new();
    private DateTime m_pingLastUpdate = DateTime.MinValue;

    /// <summary>This pass has found the socket shutting down.</summary>
    private bool m_hasPingFailed;

    /// <summary>
    /// Answers at once with an empty score while the client is busy or measuring is off, and with the last score while that is fresh.
    /// </summary>
    /// <param name="useCache">makes no difference</param>
    public void BeginPing(Action<PingScoreInfo> aCallback, bool useCache)
    {
        if (m_mode != Mode.WAIT) aCallback(clearPingScoreInfo(true));
        else if (!ReadPingSettings()) aCallback(clearPingScoreInfo(false));
        else if ((ServerDateTime.Now() - m_pingLastUpdate).TotalSeconds <= PING_CACHE_LIMIT_SECONDS)
        {
            PingScoreInfo remembered = VdxSerializer.Copy(m_pingScoreInfo);
            remembered.isCached = true;
            aCallback(remembered);
        }
        else
        {
            (m_mode, m_isGameRoomLost) = (Mode.PING, false);
            KyNetworkController.ResPingCallback += ResPingCallback;
            StartRoutine(StatePing(aCallback));
        }
    }

    /// <summary>A measurement that still runs never answers.</summary>
    public void EndPing()
    {
        if (m_mode != Mode.PING) return;
        StopRoutine(nameof(StatePing));
        KyNetworkController.ResPingCallback -= ResPingCallback;
        (m_mode, m_hasPingFailed) = (Mode.WAIT, false);
    }

    /// <summary>After a measurement that got no echo: the next one starts anew, with another socket. A battle keeps its own.</summary>
    public void CloseUdpClientForPing()
    {
        m_pingLastUpdate = DateTime.MinValue;
        if (IsServer()) return;
        m_relay.CloseSocket();
    }

    /// <returns>whether measuring is on</returns>
    private bool ReadPingSettings()
    {
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.MATCHING_PING_PARAM) is not { } row) return true;
        if (row.param1 <= 0) return false;
        PING_COUNT_MAX = (int)row.param2;
        PING_SEND_INTERVAL = row.param3;
        PING_WAIT_TIME = row.param4;
        PING_CACHE_LIMIT_SECONDS = row.param5;
        return true;
    }

    private IEnumerator StatePing(Action<PingScoreInfo> callback)
    {
        yield return m_relay.Connect(static status => status.GameServerPort);
        m_relay.ChangeHeader(static header => (header.battleServerId, header.playerState) = (0, HeaderPlayerState.UNKNOWN));
        PingScoreInfo score = clearPingScoreInfo(true);
        for (int pass = 0; pass < PingPasses; pass++)
        {
            yield return MeasureOnce();
            if (!m_hasPingFailed)
            {
                (m_pingScoreInfo, m_pingLastUpdate) = (calcPingScoreInfo(), ServerDateTime.Now());
                score = VdxSerializer.Copy(m_pingScoreInfo);
                break;
            }
            CloseUdpClientForPing();
        }
        EndPing();        // first, so that the callback may begin whatever it likes
        callback(score);
    }

    private IEnumerator MeasureOnce()
    {
        m_receivedPingTimeList.Clear();
        m_hasPingFailed = false;
        m_relay.Open();
        for (int index = 1; index <= PING_COUNT_MAX && !m_hasPingFailed; index++)
        {
            SendPing(index, Time.UnscaledNow);
            yield return RelayWaits.Seconds(PING_SEND_INTERVAL);
        }
        if (!IsPassOver()) yield return RelayWaits.Seconds(PING_WAIT_TIME, unless: IsPassOver);
        yield return null;
    }

    private bool IsPassOver() => m_receivedPingTimeList.Count >= PING_COUNT_MAX || m_hasPingFailed;

    private void SendPing(int aIndex, float aTimer)
    {
        SocketError result = m_relay.Send(MakeData(new battle.ReqPing { index = aIndex, timer = aTimer }));
        m_hasPingFailed |= result == SocketError.Disconnecting;
    }

    private void ResPingCallback(battle.ResPing aPacket) => m_receivedPingTimeList.Add((Time.UnscaledNow - aPacket.timer) * 1000);

    private PingScoreInfo calcPingScoreInfo() => new()
    {
        isEnable = true,
        sendCount = PING_COUNT_MAX,
        receiveCount = m_receivedPingTimeList.Count,
        average = _getPingTimeAverage(),
        min = m_receivedPingTimeList.Append(float.MaxValue).Min(),
        max = m_receivedPingTimeList.Append(0).Max(),
        deviation = _getPingTimeStdDeviation(),
    };

    private float _getPingTimeAverage() => m_receivedPingTimeList.DefaultIfEmpty().Average();

    private float _getPingTimeStdDeviation()
    {
        float average = _getPingTimeAverage();
        return MathF.Sqrt(m_receivedPingTimeList.Select(time => (time - average) * (time - average)).DefaultIfEmpty().Average());
    }

    /// <summary>A score without figures.</summary>
    private static PingScoreInfo clearPingScoreInfo(bool _isEnable) => new() { isEnable = _isEnable };
}
