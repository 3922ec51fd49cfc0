/*
 * Shows the signal through an animator and reads its state back from there, keeping no copy.
 * SetFallingTimer in the base class asks these properties what is showing, then calls the methods
 * that jump to another state.
 */
namespace Vandrix;

/// <summary>A signal that shows its states by an animator.</summary>
public sealed class KyStageLandFallingFloorSignal : KyStageLandFallingFloorSignalBase
{
    private static readonly int s_isPassable = Animator.StringToHash("bool_signal_passable");
    private static readonly int s_countDown = Animator.StringToHash("CountDown"), s_falling = Animator.StringToHash("Falling");

    private Animator? m_animator;

    public override bool IsFalling => AnimatorReading.Of(m_animator).Hash == s_falling;
    public override bool IsCounttDown => AnimatorReading.Of(m_animator).Hash == s_countDown;
    public override float CurrentResetTime => AnimatorReading.Of(m_animator).Rest;
    public override bool IsPassable => m_animator != null && m_animator.GetBool(s_isPassable);

    public override void SetPassableState(bool isPassable)
    {
        if (m_animator != null) m_animator.SetBool(s_isPassable, isPassable);
    }

    public override void ChangeStateFalling() => Play(s_falling, 0);
    /// <summary>
    /// Turns seconds left into the share of the clip already played: with 1.5 of 3 seconds left it
    /// starts at 0.5. The base class calls it only with a timer above 0 and no greater than
    /// m_countDownSeconds, so the divisor is not zero.
    /// </summary>
    public override void UpdateCountDown(float timer) => Play(s_countDown, 1 - timer / m_countDownSeconds);
    protected override void CreationStep() => m_animator = GetComponent<Animator>();

    private void Play(int state, float time)
    {
        if (m_animator != null) m_animator.Play(state, 0, time);
    }
}
