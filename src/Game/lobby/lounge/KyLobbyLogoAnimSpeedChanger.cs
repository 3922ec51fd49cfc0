/*
 * Copies the animator's LogoAnimSpeed value each frame into the speed of the clip player's first
 * state, which is looked up once at the start; without an animator or a state, nothing happens.
 */
namespace Vandrix;

/// <summary>Lets an animator decide how fast the logo's clip turns it.</summary>
public sealed class KyLobbyLogoAnimSpeedChanger : Component
{
    private static readonly int s_speedId = Animator.StringToHash("LogoAnimSpeed");

    public Animator? animator;
    public ClipPlayer? anim;
    private ClipState? m_turning;

    protected override void StartStep()
    {
        if (animator == null) return;
        if (anim == null) anim = GetComponent<ClipPlayer>();
        if (anim != null) m_turning = anim.States is [var first, ..] ? first : null;
    }

    protected override void FrameStep()
    {
        if (animator != null && m_turning is not null) m_turning.Speed = animator.GetFloat(s_speedId);
    }
}
