namespace Main.Common;

/// <summary>Waits until the state that an animator is in has been played, or left.</summary>
public sealed class WaitAnimation
{
    private Animator m_animator = null!;
    private int m_lastStateHash, m_layerNo;

    public WaitAnimation(Animator animator, int layerNo) => Init(animator, layerNo, animator.GetCurrentState(layerNo).ShortNameHash);

    public bool keepWaiting =>
        m_animator.GetCurrentState(m_layerNo) is var state && state.ShortNameHash == m_lastStateHash && state.NormalizedTime < 1;

    public void Init(Animator animator, int layerNo, int hash) => (m_animator, m_layerNo, m_lastStateHash) = (animator, layerNo, hash);
}
