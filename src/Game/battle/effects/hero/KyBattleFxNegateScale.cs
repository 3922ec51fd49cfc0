namespace Vandrix;

/// <summary>Keeps an effect on a growing hero at its own size, and lifts it so that it stays above the head.</summary>
public sealed class KyBattleFxNegateScale : Component
{
    private const float ScalingBand = 0.05f, Collapsed = 0.001f;

    /// <summary>Squared lengths of the scale and the offset up to which nothing is lifted.</summary>
    private const float LeastLift = 0.1f, LeastSuperHugeLift = 0.01f;

    private KyBattleSkillHeroScaleing? m_heroScaling;
    private KyTweenScale? m_twScale;

    /// <summary>The lift for each unit of growth; and the place that the largest size of the huge form leads to.</summary>
    private Vector3 m_offsetPos, m_offsetPosSuperHuge;

    private Vector3 m_originalPos;
    private bool m_isScaling, m_isSuperHugeOnly;

    private bool IsTweening => m_twScale != null && m_twScale.IsPlay;

    public void SetHero(KyBattleHeroControl _hero, KyBattleSkillHeroScaleing? _scale = null)
    {
        KyBattleSkillHeroScaleing? scaling = _scale != null ? _scale : _hero.GetComponent<KyBattleSkillHeroScaleing>();
        if (scaling != null) m_heroScaling = scaling;
    }

    public void SetOffsetPos(Vector3 _offset) => m_offsetPos = _offset;
    public void SetOffsetPosSuperHuge(Vector3 _offset) => m_offsetPosSuperHuge = _offset;
    public void SetSuperHugeOnly() => m_isSuperHugeOnly = true;

    public void SetScale()
    {
        if (m_heroScaling != null) _setScale(m_heroScaling);
    }

    protected override void EnablingStep() => Transform.LocalPosition = Vector3.Zero;

    protected override void StartStep() => m_twScale = GetComponent<KyTweenScale>();

    protected override void AfterFrameStep()
    {
        if (m_heroScaling == null || (m_heroScaling.Scale == Vector3.One && !m_isScaling)) return;

        // Her huge form can end before she is quite small again.
        if (!m_isSuperHugeOnly || m_heroScaling.IsSuperHugeMode || m_isScaling) SetScale();
    }

    private static float Inverse(float scale) => scale > float.Epsilon ? 1 / scale : 0;

    private bool _isScaling(Vector3 _scale) => IsTweening || Vector3.Distance(_scale, Vector3.One) > ScalingBand;

    private void _setScale(KyBattleSkillHeroScaleing hero)
    {
        Vector3 scale = hero.Scale;
        if (!_isScaling(scale))
        {
            Transform.LocalScale = Vector3.One;
            Transform.LocalPosition = m_originalPos;
            m_isScaling = false;
            return;
        }
        if (!m_isScaling) m_originalPos = Transform.LocalPosition;
        m_isScaling = true;
        if (Transform.LocalScale.Length() <= Collapsed) return;

        Vector3 own = IsTweening ? Transform.LocalScale : Vector3.One;
        Transform.LocalScale = own * new Vector3(Inverse(scale.X), Inverse(scale.Y), Inverse(scale.Z));
        Lift(hero, growth: Vector3.Max(own * scale - Vector3.One, Vector3.Zero));
    }

    private void Lift(KyBattleSkillHeroScaleing hero, Vector3 growth)
    {
        float size = Transform.LocalScale.LengthSquared();
        if (!hero.IsSuperHugeMode)
        {
            if (size > LeastLift && m_offsetPos.LengthSquared() > LeastLift) Transform.LocalPosition = growth * m_offsetPos;
        }
        else if (size > LeastSuperHugeLift && m_offsetPosSuperHuge.LengthSquared() > LeastSuperHugeLift && hero.ScaleMax > 1)
            Transform.LocalPosition = m_originalPos + growth * (m_offsetPosSuperHuge - m_originalPos) / (hero.ScaleMax - 1);
    }
}
