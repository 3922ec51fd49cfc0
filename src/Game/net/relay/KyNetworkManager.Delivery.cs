namespace Vandrix;

// Guaranteed datagrams, and the numbers of all.
public sealed partial class KyNetworkManager
{
    private int m_resendOverTimesLimit = -1, m_resendOverNeedUserNum, m_resendOverCount;
    private bool m_isResendOver;

    /// <summary>The last packet id used, of each kind.</summary>
    internal int m_sendPacketCount => m_relay.Counters.Normal;
    internal int m_sendGuaranteePacketCount => m_relay.Counters.Guaranteed;

    /// <summary>How often a guaranteed datagram is sent again before it is given up; 0 for never.</summary>
    public void SetPacketResendTimesLimit(int value) => m_relay.Unanswered.Limit = value;
    public void SetPacketResendInterval(float value) => m_relay.Unanswered.Interval = value;

    /// <summary>So many datagrams given up set <see cref="IsResendOver"/>; below 1 none do.</summary>
    public void SetResendOverTimesLimit(int value) => m_resendOverTimesLimit = value;

    /// <summary>A datagram that is given up counts only when so many users have not answered.</summary>
    public void SetResendOverNeedUserNum(int value) => m_resendOverNeedUserNum = value;

    public bool IsResendOver() => m_isResendOver;

    /// <summary>The highest normal packet id that has come from a user's client; 0 for none.</summary>
    public int GetUserPacketCount(int aUserId) => m_relay.CountersOf(aUserId).Normal;
    public int GetUserGuaranteePacketCount(int aUserId) => m_relay.CountersOf(aUserId).Guaranteed;

    /// <summary>Before this client takes over a user's hero: its packet ids go on above that user's.</summary>
    public void AlterPlayer(int aUserId)
    {
        (int normal, int guaranteed) = m_relay.CountersOf(aUserId);
        m_relay.RaiseCounters(normal, guaranteed);
    }

    /// <summary>What was sent on a user's behalf is not sent again.</summary>
    public void RemoveSendPacketCacheWithFromId(int aFromUserId) => m_relay.Unanswered.RemoveSentFor(aFromUserId);

    public void ResetResendPacketCache() => m_relay.Unanswered.Clear();

    private void CountGivenUp(PacketCache<datagram.Data> entry)
    {
        if (m_resendOverTimesLimit < 1 || entry.unreached_users.Count < m_resendOverNeedUserNum) return;
        if (++m_resendOverCount >= m_resendOverTimesLimit) m_isResendOver = true;
    }
}
