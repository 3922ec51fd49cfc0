/*
 * Moves the bloom threshold of the battle camera to a peak and back, for a kill or for the hero's
 * death, and adds a colour filter on death. PlayKill and PlayDead start Flash, which waits, slides
 * to the peak, keeps it and slides back to m_defaultBloomThreshold. m_isFlashing marks that the
 * threshold may be off its resting value, and EndFlash restores it by that mark. While
 * m_isPlayDead is set, up to EndDead, kills start no flash.
 */
using System.Collections;

namespace Vandrix;

// The picture flares when the hero wins a fight, and flares and fades when it loses one. Times are seconds.
public partial class KyPlayerCamera
{
    public float m_killDelayTime, m_killBloomThreshold, m_killBloomKeepTime;
    public float m_killBloomUpTime = 0.1f, m_killBloomUpPow = 1, m_killBloomDownTime = 1, m_killBloomDownPow = 1;
    public float m_deadDelayTime, m_deadBloomThreshold, m_deadBloomKeepTime;
    public float m_deadBloomUpTime = 0.1f, m_deadBloomUpPow = 1, m_deadBloomDownTime = 1, m_deadBloomDownPow = 1;
    public BattleColorFilter m_deadColorFilterParam = new();

    private float m_defaultBloomThreshold = 0.75f;
    private bool m_isPlayDead, m_isFlashing;

    public bool IsPlayDead => m_isPlayDead;

    public void PlayKill()
    {
        if (m_isPlayDead || !IsActiveAndEnabled) return;
        StopRoutine(nameof(StatePlayKill));
        StartRoutine(StatePlayKill());
    }

    public void PlayDead()
    {
        if (m_isPlayDead) return;
        // Set before the check for being active, so that a camera enabled later still knows of the
        // death and starts the colour filter then.
        m_isPlayDead = true;
        // Cancelled, the finish camera drops the record that was waiting instead of applying it.
        ForceEndFinishCamera();
        StopRoutine(nameof(StateFinishCamera));
        StopRoutine(nameof(StatePlayKill));
        if (!IsActiveAndEnabled) return;
        StartRoutine(StatePlayDeadColor());
        StartRoutine(StatePlayDeadBloom());
    }

    public void EndDead()
    {
        if (!m_isPlayDead) return;
        StopRoutine(nameof(StatePlayDeadColor));
        StopRoutine(nameof(StatePlayDeadBloom));
        if (KyBattleColorFilterManager.IsValid) KyBattleColorFilterManager.Finish(m_deadColorFilterParam);
        EndFlash();
        m_isPlayDead = false;
    }

    private IEnumerator StatePlayKill() => Flash(m_killDelayTime, m_killBloomThreshold,
        (m_killBloomUpTime, m_killBloomUpPow), m_killBloomKeepTime, (m_killBloomDownTime, m_killBloomDownPow));

    private IEnumerator StatePlayDeadBloom() => Flash(m_deadDelayTime, m_deadBloomThreshold,
        (m_deadBloomUpTime, m_deadBloomUpPow), m_deadBloomKeepTime, (m_deadBloomDownTime, m_deadBloomDownPow));

    private IEnumerator StatePlayDeadColor()
    {
        // The same delay as for the bloom, so that both begin together.
        if (m_deadDelayTime > 0) yield return new WaitSeconds(m_deadDelayTime);
        if (KyBattleColorFilterManager.IsValid) KyBattleColorFilterManager.Request(m_deadColorFilterParam);
    }

    private IEnumerator Flash(float delay, float peak, (float Time, float Power) up, float keepTime, (float Time, float Power) down)
    {
        RememberRestingBloom();
        m_isFlashing = true;
        if (delay > 0) yield return new WaitSeconds(delay);
        yield return Slide(m_defaultBloomThreshold, peak, up.Time, up.Power);
        if (keepTime > 0) yield return new WaitSeconds(keepTime);
        yield return Slide(peak, m_defaultBloomThreshold, down.Time, down.Power);
        m_isFlashing = false;
    }

    private static IEnumerator Slide(float from, float to, float seconds, float power)
    {
        // At half of the time a power of 2 gives 0.25, so a slide from 0.75 to 0.25 stands at
        // 0.625. With zero seconds the loop is skipped, and with it the division.
        for (float time = 0; time < seconds; time += KyGameTimer.System.unscaledDeltaTime)
        {
            SetThreshold(Maths.Lerp(from, to, MathF.Pow(time / seconds, power)));
            yield return null;
        }
        // The loop stops short of the end value, so it is set here exactly.
        SetThreshold(to);
    }

    /// <summary>Anew for each flash: the stage brings a threshold of its own.</summary>
    private void RememberRestingBloom()
    {
        // While a flash is unfinished the present threshold is not the resting one, so the earlier
        // value is kept.
        if (!m_isFlashing && KyCameraEffectManager.IsValid) m_defaultBloomThreshold = KyCameraEffectManager.Bloom.Threshold;
    }

    private void EndFlash()
    {
        if (m_isFlashing) SetThreshold(m_defaultBloomThreshold);
        m_isFlashing = false;
    }

    private static void SetThreshold(float threshold)
    {
        if (KyCameraEffectManager.IsValid) KyCameraEffectManager.Bloom.Threshold = threshold;
    }
}
