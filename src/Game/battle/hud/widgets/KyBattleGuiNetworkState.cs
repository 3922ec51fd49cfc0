namespace Vandrix;

/// <summary>Warns while the battle's connection has been silent for too long, and for a moment after.</summary>
public sealed class KyBattleGuiNetworkState : Singleton<KyBattleGuiNetworkState>
{
    public SceneObject m_goSignalIcon = null!;
    private float m_heartbeatTime = 1, m_dispTime = 1, m_timer;
    private bool m_isWaitOnline = true;

    protected override void StartStep()
    {
        m_goSignalIcon.SetActive(false);
        if (KyBattleController.IsReplayOrSpectate()) SceneObject.SetActive(false);
    }

    protected override void FrameStep()
    {
        if (m_isWaitOnline && !BeginWatching()) return;
        bool isCutOff = KyNetworkController.IsConnectionLost() || KyNetworkController.IsDuringRelogin();
        if (KyBattleController.IsGameEnded) m_timer = 0;
        else if (isCutOff || KyNetworkController.GetHeartbeatTimer() > m_heartbeatTime) m_timer = m_dispTime;
        else m_timer = MathF.Max(0, m_timer - Time.UnscaledDelta);
        m_goSignalIcon.SetActive(m_timer > 0);
    }

    private bool BeginWatching()
    {
        if (!KyNetworkController.IsOnline() || !KyBattleController.IsReadySystem()) return false;
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_NETWORK_STATE) is { } row)
        {
            m_heartbeatTime = row.param1;
            m_dispTime = row.param2;
        }
        m_isWaitOnline = false;
        return true;
    }
}
