using System.Collections;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Lets the jets below it shoot by a timetable. Only a lounge knows when that begins: elsewhere they stay off.</summary>
public sealed class KyStageJetManager : Component
{
    private readonly List<KyStageJet> m_jetList = [];
    private DateTime m_startRoomDateTime;
    private bool m_isInit;

    /// <summary>The big jet shoots in the minutes that this divides; below 1 it never does.</summary>
    public static int BIG_JET_INTERVAL_MINUTE { get; set; } = 15;

    /// <summary>In seconds, from the start of its minute; and its warning, up to then.</summary>
    public static float BIG_JET_DURATION { get; set; } = 20;

    /// <inheritdoc cref="BIG_JET_DURATION"/>
    public static float BIG_JET_PRECURSOR_DURATION { get; set; } = 20;

    /// <summary>The second of its minute at which it falls.</summary>
    public static float BIG_JET_FALL_TIME { get; set; } = 19.2f;

    public IReadOnlyList<KyStageJet> Jets => m_jetList;

    public void InitRoomDateTime(DateTime startRoomDateTime)
    {
        m_startRoomDateTime = startRoomDateTime;
        m_isInit = true;
    }

    protected override IEnumerator? StartRoutineStep()
    {
        GetComponentsInChildren(m_jetList, includeInactive: true);
        while (!KyBattleController.IsReadyStage()) yield return null;
        KyBattleController.RegistStageSyncObject(this);
        ReadTimes();
        if (KyLobbyMain.IsValid)
            InitRoomDateTime(ServerDateTime.FromUnixTimeMilliseconds(KyLobbyMain.Instance.LobbyControllerLink.GetStartRoomUnixTime()));
    }

    protected override void FrameStep()
    {
        if (!m_isInit) return;
        DateTime now = ServerDateTime.Now();
        foreach (KyStageJet jet in m_jetList) jet.UpdateJet(m_startRoomDateTime, now);
    }

    private static void ReadTimes()
    {
        KyMasterDataAllRecord? row = KyMasterDataAll.GetById("LOBBY_FOUNTAIN_PARAM");
        BIG_JET_INTERVAL_MINUTE = row is null ? 15 : (int)row.param1;
        BIG_JET_DURATION = row?.param2 ?? 20;
        BIG_JET_PRECURSOR_DURATION = row?.param3 ?? 20;
        BIG_JET_FALL_TIME = row?.param4 ?? 19.2f;
    }
}
