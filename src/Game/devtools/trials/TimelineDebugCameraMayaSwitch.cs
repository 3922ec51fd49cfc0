/*
 * Plays the clip while the component is enabled, and gives a half turn to one of two transforms,
 * depending on m_isMaya. FrameStep compares that flag with the last one applied, so the rotations
 * are written only on a change.
 */
namespace Vandrix;

/// <summary>Turns a timeline's preview camera between the axes of the game and those of the animators' program.</summary>
public sealed class TimelineDebugCameraMayaSwitch : YbComponent
{
    private static readonly Quaternion s_halfTurn = Maths.Euler(new Vector3(0, 180, 0));

    [TemplateField(Required = true)] public Transform m_tfRoot = null!, m_tfAxis = null!;
    public bool m_isMaya;
    public ClipPlayer? m_animation;
    private bool m_isLastState, m_isInit;

    protected override void EnablingStep()
    {
        if (m_animation == null) m_animation = GetComponent<ClipPlayer>();
        if (m_animation == null) return;
        m_animation.Enabled = true;
        m_animation.Play();
    }

    protected override void DisablingStep()
    {
        if (m_animation == null) return;
        m_animation.Stop();
        m_animation.Enabled = false;
    }

    protected override void FrameStep()
    {
        // m_isInit forces the first pass, when both flags may be false and would look unchanged.
        if (m_isInit && m_isMaya == m_isLastState) return;
        m_tfRoot.LocalRotation = m_isMaya ? Quaternion.Identity : s_halfTurn;
        // Exactly one of the two is turned at a time.
        m_tfAxis.LocalRotation = m_isMaya ? s_halfTurn : Quaternion.Identity;
        m_isLastState = m_isMaya;
        m_isInit = true;
    }
}
