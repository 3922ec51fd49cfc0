namespace Vandrix;

/// <summary>The second body that follows one of the heroes.</summary>
public sealed class KyBattleHeroVaride : KyBattleHeroBase
{
    [NotInTemplate] public bool m_IsGrounded;
    [NotInTemplate] public Vector3 m_GroundNormal;
    public bool IsReady() => throw new NotSupportedException();
    public bool IsDeading() => throw new NotSupportedException();
}
