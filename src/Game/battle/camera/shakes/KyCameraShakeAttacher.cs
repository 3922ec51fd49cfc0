namespace Vandrix;

/// <summary>Shakes the player's camera when its effect appears; the shake outlives the effect.</summary>
public sealed class KyCameraShakeAttacher : YbComponent
{
    public float m_delay, m_duration = 1, m_fadeOutDuration = 1, m_power = 0.1f;

    /// <summary>Not at creation: effects are made ahead, and used again.</summary>
    protected override void EnablingStep()
    {
        if (KyBattleController.IsValid) KyBattleController.PlayCameraShake(m_delay, m_duration, m_fadeOutDuration, m_power, true);
    }
}
