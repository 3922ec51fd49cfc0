/*
 * Holds a recording's entries in m_replayData and plays them against a clock of its own.
 * SetReplayData must fill the list before BeginReplay, which sets the clock to the first entry's
 * time and the mode to REPLAY. From then on FrameStep calls ReplayReceivePacket, which moves the
 * clock on and feeds the due entries to the relay client, ahead of the HandOver of the same frame.
 * Close ends it through ResetReplay.
 */
using System.Collections;
using Protocol;
using structure;

namespace Vandrix;

// A recorded battle: its datagrams pass the filters and reach the game as live ones do, each at its time.
public sealed partial class KyNetworkManager
{
    private readonly List<BattleReplayData> m_replayData = [];
    private int m_replayPaketTotal;
    private bool m_replayLoaded;

    /// <summary>How many entries are used up.</summary>
    private int m_replayPacketCount;

    /// <summary>Seconds since the recording began.</summary>
    private float m_replayTime;

    /// <summary>This frame is as long as the pause that it ends.</summary>
    private bool m_pauseTime;

    public List<BattleReplayData> ReplayData => m_replayData;
    public int replayPacketTotalNum => m_replayPaketTotal;

    public bool isLoadReplay() => m_replayLoaded;
    public bool canPlayReplay() => m_replayData.Count > 0;

    /// <summary>A replay has begun, and has nothing more to deliver.</summary>
    public bool IsReplayUsedUp() => IsReplay() && m_replayPacketCount >= m_replayData.Count;

    /// <summary>Adds to the entries that it has.</summary>
    public void SetReplayData(List<BattleReplayData> list, int totalNum)
    {
        // A second call appends its entries but replaces the total: two lists of 50, each with a
        // totalNum of 100, leave 100 entries and a total of 100.
        m_replayData.AddRange(list);
        (m_replayPaketTotal, m_replayLoaded) = (totalNum, true);
    }

    public void clearReplayData()
    {
        m_replayData.Clear();
        m_replayLoaded = false;
    }

    public void BeginReplay(string aBattleId, bool isCustom) =>
        BeginReplay(aBattleId, isCustom ? common.BattleType.BATTLE_TYPE_CUSTOM : common.BattleType.BATTLE_TYPE_RANKING);

    /// <summary>Only when <see cref="canPlayReplay"/>.</summary>
    public void BeginReplay(string aBattleId, common.BattleType aBattleType)
    {
        m_relay.CloseSocket();
        m_relay.ChangeHeader(header => header.Begin(aBattleId, aBattleType));
        ForgetLoss();
        ResetHeartbeatTime();
        DisableRefusalHostCheck();
        m_mode = Mode.REPLAY;
        m_replayPacketCount = 0;
        // Starting at the first entry's time skips the wait before it: 5000 ms there gives a clock
        // of 5 s. The list must not be empty.
        m_replayTime = Milliseconds(m_replayData[0]) / 1000f;
    }

    /// <summary>The next frame delivers everything up to there.</summary>
    public void FastForwardReplayToFirstTeamAppearance()
    {
        // Moves only the clock, not the count, so the entries in between are still delivered in
        // order. Without such an entry the clock stays.
        if (m_replayData.Find(static entry => Read(entry)?.pshGameTeamAppearance is not null) is { } appearance)
            m_replayTime = Milliseconds(appearance) / 1000f;
    }

    private void ReplayReceivePacket(float dt)
    {
        if (!m_replayLoaded || m_replayPacketCount >= m_replayData.Count || m_pauseTime) return;
        m_replayTime += dt * (KyBattleTimeScaleManager.IsValid ? KyBattleTimeScaleManager.Instance.m_replayTimeScale : 1);
        int now = (int)(m_replayTime * 1000);
        // Stops at the first entry that is not yet due, so the order of the list counts: at 1.5 s,
        // now is 1500, and an entry of 1600 holds back those behind it.
        while (m_replayPacketCount < m_replayData.Count && Milliseconds(m_replayData[m_replayPacketCount]) <= now)
            _replayReceivePacket(m_replayData[m_replayPacketCount++]);
    }

    private void _replayReceivePacket(BattleReplayData aReplayData)
    {
        // A dropped entry has already been counted by the caller and is not tried again.
        if (aReplayData.header is not { publishStatus: BattleReplayHeader.PublishStatus.Published } recorded
            || Read(aReplayData) is not { } data)
            return;
        m_relay.Feed(new datagram.GameData { header = m_relay.Header.Replay(recorded), data = data });
    }

    private static int Milliseconds(BattleReplayData entry) => entry.header?.timeDiff ?? 0;

    /// <returns>none for a damaged entry</returns>
    private static datagram.Data? Read(BattleReplayData entry)
    {
        if (entry.packets is null) return null;
        try
        {
            datagram.Data data = VdxSerializer.Decode<datagram.Data>(entry.packets, out WireExtent extent);
            return SoundDatagrams.Allow(extent, entry.header?.packetId ?? 0) ? data : null;
        }
        catch (WireException) { return null; }
    }

    private void PauseReplay(bool isPaused)
    {
        if (isPaused) KyGameTimer.StopTime();
        else if (KyGameTimer.IsStopTime) StartRoutine(SitOutFrame());
    }

    private IEnumerator SitOutFrame()
    {
        // Keeps ReplayReceivePacket from adding the long frame to the clock, which would release a
        // burst of entries at once.
        m_pauseTime = true;
        yield return new WaitEndOfFrame();
        EndPause();
    }

    private void EndPause()
    {
        if (m_pauseTime && KyGameTimer.IsStopTime) KyGameTimer.ResumeTime();
        m_pauseTime = false;
    }

    private void ResetReplay()
    {
        // Close has stopped the routines by now, so SitOutFrame may not reach its own EndPause;
        // without this call the game's time could stay stopped.
        EndPause();
        clearReplayData();
        m_replayPacketCount = m_replayPaketTotal = 0;
    }
}
