namespace Vandrix;

/// <summary>How long datagrams took to a player and back.</summary>
public sealed class ArrivalTimeInfo
{
    public int userId;

    /// <summary>The answers that the player has sent by his own count.</summary>
    public int reqReceiveCount;
    public readonly List<timeInfo> timeInfoList = [];

    /// <summary>One answer. Each time is in milliseconds on the clock of the client that took it.</summary>
    public struct timeInfo
    {
        public float requestSendTime, requestRelayTime, requestReceiveTime, responseSendTime, responseRelayTime, responseReceiveTime;
    }

    /// <summary>There and back.</summary>
    public float ArrivalTimeMin => Min(static t => t.responseReceiveTime - t.requestSendTime);
    public float ArrivalTimeMax => Max(static t => t.responseReceiveTime - t.requestSendTime);
    public float ArrivalTimeAverage => Average(static t => t.responseReceiveTime - t.requestSendTime);

    /// <summary>From the probe's arrival until its answer left.</summary>
    public float ProcessTimeMin => Min(static t => t.responseSendTime - t.requestReceiveTime);
    public float ProcessTimeMax => Max(static t => t.responseSendTime - t.requestReceiveTime);
    public float ProcessTimeAverage => Average(static t => t.responseSendTime - t.requestReceiveTime);

    /// <summary>As the relay has told it, of both ways.</summary>
    public float RelayTimeMin => Min(static t => MathF.Min(t.requestRelayTime, t.responseRelayTime));
    public float RelayTimeMax => Max(static t => MathF.Max(t.requestRelayTime, t.responseRelayTime));
    public float RelayTimeAverage => Average(static t => (t.requestRelayTime + t.responseRelayTime) / 2);
    public int responseCount => timeInfoList.Count;

    private float Min(Func<timeInfo, float> value) =>
        timeInfoList.Aggregate(float.MaxValue, (least, info) => MathF.Min(least, value(info)));
    private float Max(Func<timeInfo, float> value) => timeInfoList.Aggregate(float.MinValue, (most, info) => MathF.Max(most, value(info)));
    private float Average(Func<timeInfo, float> value) => timeInfoList.Count < 1 ? 0 : timeInfoList.Sum(value) / timeInfoList.Count;
}
