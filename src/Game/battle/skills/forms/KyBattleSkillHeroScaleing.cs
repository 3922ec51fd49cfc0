namespace Vandrix;

/// <summary>Makes a hero a giant.</summary>
public sealed class KyBattleSkillHeroScaleing : Component
{
    public bool IsSuperHugeMode => throw new NotSupportedException();
    public Vector3 m_vecScale => throw new NotSupportedException();
    public float m_scaleMax => throw new NotSupportedException();
    public float m_attackRangeRatio => throw new NotSupportedException();
    public float m_skillRangeRatio => throw new NotSupportedException();
    public float m_hitStopRatio => throw new NotSupportedException();
    public void ResetScale() => throw new NotSupportedException();
    public void StartUpScale(float scale, float attackRangeRatio, float hitStopRatio) => throw new NotSupportedException();
}
