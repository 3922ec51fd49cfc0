namespace Vandrix;

/// <summary>A place that the teams take from each other.</summary>
public sealed class KyStageLand : KyBattleObject
{
    /// <summary>The radius of its ground, freshly taken and fully grown.</summary>
    public float m_minAreaSize = 5, m_maxAreaSize = 20;
    public Animator? m_Animator;

    /// <summary>What heroes aim at.</summary>
    public SceneObject? m_goAlive;

    /// <summary>As large as its ground.</summary>
    public CapsuleCollider? m_postAreaColliderCapsule;
    public KyStageLandArea? m_captureArea;
}
