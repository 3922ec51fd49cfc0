namespace Vandrix;

/// <summary>Makes an effect as large as its hero.</summary>
public sealed class KyBattleFxSetScale : Component
{
    public Vector3 m_Scale;

    /// <summary>Its parent scales it, so it keeps its own scale.</summary>
    public bool m_isChild = true;

    private Vector3 m_localScaleBase = Vector3.One;

    public void SetScale(Vector3 vecScale)
    {
        m_Scale = vecScale;
        if (!m_isChild) Transform.LocalScale = m_localScaleBase * m_Scale;
    }

    public void SetHero(KyBattleHeroControl hero, bool isChild)
    {
        m_isChild = isChild;
        SetScale(hero.Transform.LocalScale);
    }

    protected override void StartStep()
    {
        m_localScaleBase = Transform.LocalScale;
        foreach (ParticleSystem particle in SceneObject.GetComponentsInChildrenWithoutSelf<ParticleSystem>())
            particle.HierarchyScaling = true;
    }
}
