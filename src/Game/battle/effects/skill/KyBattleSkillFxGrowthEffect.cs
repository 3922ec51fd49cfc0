namespace Vandrix;

/// <summary>Holds an effect's animation at the pose of how far its skill has grown.</summary>
public sealed class KyBattleSkillFxGrowthEffect : Component
{
    public Animator? m_animator;

    /// <summary>0 to 1.</summary>
    public float m_scale;

    public float GetScale() => m_scale;
    public void UpdateScale(float scale) => m_scale = scale;

    protected override void FrameStep()
    {
        if (m_animator != null) m_animator.Play(m_animator.GetCurrentState(0).ShortNameHash, 0, m_scale);
    }
}
