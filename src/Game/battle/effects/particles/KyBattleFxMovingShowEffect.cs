namespace Vandrix;

/// <summary>Hides an effect that does not move in its first moments.</summary>
public sealed class KyBattleFxMovingShowEffect : Component
{
    public float m_enableTime = 0.1f;

    /// <summary>The shortest way of a frame that counts.</summary>
    public float m_moveSpeed = 0.0001f;

    private float m_enableTimer, m_sqrMoveSpeed;
    private Vector3 m_prePos;

    protected override void EnablingStep()
    {
        m_enableTimer = 0;
        m_prePos = Transform.Position;
        m_sqrMoveSpeed = m_moveSpeed * m_moveSpeed;
    }

    protected override void AfterFrameStep()
    {
        if (m_enableTimer >= m_enableTime) return;
        bool isFirstFrame = m_enableTimer == 0;
        m_enableTimer += KyGameTimer.Game.deltaTime;
        float moved = Vector3.DistanceSquared(m_prePos, Transform.Position);
        m_prePos = Transform.Position;
        SceneObject.SetActive(isFirstFrame || moved >= m_sqrMoveSpeed);
    }
}
