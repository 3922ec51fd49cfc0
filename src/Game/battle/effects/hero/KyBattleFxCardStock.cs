/*
 * Switches a card between its looping particles and its ending ones. Hide turns the loops off,
 * plays the end particles and leaves it to StateHide to switch the object off once they have died.
 * Show turns object and loops on and wipes the ending. m_isShow guards both, so a repeated call
 * does nothing.
 */
using System.Collections;

namespace Vandrix;

/// <summary>A card that circles its hero while it waits to be used.</summary>
public sealed class KyBattleFxCardStock : Component
{
    public List<ParticleSystem> m_loopParticleList = [], m_endParticleList = [];
    public Animator? m_animator;

    /// <summary>
    /// Starts true, so a fresh card can be hidden at once, while a first Show does nothing.
    /// </summary>
    private bool m_isShow = true;

    public void Show()
    {
        if (m_isShow) return;
        m_isShow = true;
        SceneObject.SetActive(true);
        foreach (ParticleSystem particle in m_loopParticleList) particle.SceneObject.SetActive(true);
        foreach (ParticleSystem particle in m_endParticleList)
        {
            particle.Stop();
            particle.Clear();
        }
        StopRoutine(nameof(StateHide));
    }

    public void Hide()
    {
        if (!m_isShow) return;
        m_isShow = false;
        foreach (ParticleSystem particle in m_loopParticleList) particle.SceneObject.SetActive(false);
        // An inactive or disabled card skips the end particles and the routine and goes off at
        // once.
        if (!IsActiveAndEnabled)
        {
            SceneObject.SetActive(false);
            return;
        }
        foreach (ParticleSystem particle in m_endParticleList) particle.Play();
        StartRoutine(StateHide());
    }

    /// <summary>In rounds.</summary>
    public float GetAnimationTime() => m_animator == null ? 0 : m_animator.GetCurrentState(0).NormalizedTime;

    public void SetAnimationTime(float aNormalizedTime)
    {
        if (m_animator != null) m_animator.Play(m_animator.GetCurrentState(0).ShortNameHash, 0, aNormalizedTime);
    }

    private IEnumerator StateHide()
    {
        // One frame passes before the first look, even with an empty list.
        do yield return null;
        while (m_endParticleList.Exists(static particle => particle.IsAlive()));
        SceneObject.SetActive(false);
    }
}
