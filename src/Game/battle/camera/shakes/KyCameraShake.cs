/*
 * Waits out a delay, jolts the JitterMotion of the player's camera in every frame of the duration,
 * waits for the fade and restores the shaker's defaults. Play fills in the values and starts the
 * routine; m_isAutoPlay starts it with the values as they are. With m_isAutoDeath the shake then
 * asks for its own destruction.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Keeps the player's camera shaking for a while of game time.</summary>
public sealed class KyCameraShake : YbComponent
{
    public float m_delay, m_duration = 1, m_fadeOutDuration = 1, m_power = 0.1f;
    public bool m_isAutoPlay, m_isAutoDeath = true;

    private JitterMotion? m_jitterMotionLink;
    private float m_elapsedTime;

    public void Play(float aDelay, float aDuration, float aFadeOutDuration, float aPower, bool aIsAutoDeath)
    {
        (m_delay, m_duration, m_fadeOutDuration) = (aDelay, aDuration, aFadeOutDuration);
        m_power = aPower;
        m_isAutoDeath = aIsAutoDeath;
        if (IsActiveAndEnabled) StartRoutine(Shake());
    }

    protected override void _onAwake() => m_jitterMotionLink = KyBattleController.GetPlayerCameraJitterMotion();
    protected override void _onDestroy() => m_jitterMotionLink = null;

    protected override void _onStart()
    {
        if (m_isAutoPlay) StartRoutine(Shake());
    }

    private IEnumerator Shake()
    {
        if (m_jitterMotionLink == null) yield break;
        // A delay of 0 yields no frame, so the first jolt is asked for at once.
        for (m_elapsedTime = 0; m_elapsedTime < m_delay; m_elapsedTime += KyGameTimer.Game.deltaTime) yield return null;
        for (m_elapsedTime = 0; m_elapsedTime < m_duration; m_elapsedTime += KyGameTimer.Game.deltaTime)
        {
            m_jitterMotionLink.Shake(m_power);
            yield return null;
        }
        // The check also avoids a division by zero. A power of 0.1 over 1 second gives 0.002 for a
        // frame of 0.02 seconds.
        if (m_fadeOutDuration > 0) m_jitterMotionLink.shakeDecay = m_power / m_fadeOutDuration * KyGameTimer.Game.deltaTime;
        for (m_elapsedTime = 0; m_elapsedTime < m_fadeOutDuration; m_elapsedTime += KyGameTimer.Game.deltaTime) yield return null;
        KyBattleController.RevertPlayerCameraJitterMotionShakeDefaultParam();
        if (m_isAutoDeath) KyBattleController.DestroyCameraShake(this);
    }
}
