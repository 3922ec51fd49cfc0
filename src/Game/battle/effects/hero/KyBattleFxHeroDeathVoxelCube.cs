/*
 * Takes a cube through two timed phases, a rest at its starting scale and a rise in which it
 * narrows and stretches, and then switches its object off. SetupScale has to run before
 * StartUpdate, since it records the scales that both phases use. FrameStep counts the time, and
 * EndPhase moves on when it is up.
 */
namespace Vandrix;

/// <summary>A cube of a burst that stays for a while, then shoots up as a thin line and is gone.</summary>
public sealed class KyBattleFxHeroDeathVoxelCube : YbComponent
{
    public float m_durationToInvisible = 0.1f;
    public Vector3 m_invisibleToScale = new(0.1f, 5, 0.1f);
    public float m_invisibleToPosY = 2;

    private float m_time, m_elapsedTime;
    private Vector3 m_startScale = Vector3.One, m_toScale, m_startPos, m_toPos;
    private EState m_state;

    public enum EState { None = 0, Visible = 1, ToInvisible = 2 }

    public void SetTime(float aTime)
    {
        m_time = aTime;
        m_elapsedTime = 0;
    }

    public void StartUpdate(float aTime)
    {
        SetTime(aTime);
        m_state = EState.Visible;
        Transform.LocalScale = m_startScale;
        SceneObject.SetActive(true);
    }

    public void SetupScale()
    {
        m_startScale = Transform.LocalScale;
        // The height scales all three axes: with the default factors a cube 0.2 high ends at
        // (0.02, 1, 0.02).
        m_toScale = m_invisibleToScale * m_startScale.Y;
    }

    protected override void FrameStep()
    {
        if (m_time <= 0) return;
        m_elapsedTime += KyGameTimer.Game.deltaTime;
        if (m_elapsedTime >= m_time) EndPhase();
        if (m_state != EState.ToInvisible) return;
        float progress = m_time > 0 ? m_elapsedTime / m_time : 1;
        // The cubed progress makes the rise start slowly: at half time the cube has climbed 0.25
        // of the default 2, while its scale is already half changed.
        Transform.LocalPosition = Maths.Lerp(m_startPos, m_toPos, progress * progress * progress);
        Transform.LocalScale = Maths.Lerp(m_startScale, m_toScale, progress);
    }

    private void EndPhase()
    {
        if (m_state != EState.Visible || m_durationToInvisible <= 0)
        {
            m_state = EState.None;
            SceneObject.SetActive(false);
            return;
        }
        // This also sets the elapsed time to zero, so FrameStep, which goes on in the same frame,
        // starts the rise at progress 0.
        SetTime(m_durationToInvisible);
        Transform.Rotation = Quaternion.Identity;
        m_startPos = Transform.LocalPosition;
        m_toPos = m_startPos + Vector3.UnitY * m_invisibleToPosY;
        m_state = EState.ToInvisible;
    }
}
