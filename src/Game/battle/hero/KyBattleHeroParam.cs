namespace Vandrix;

/// <summary>How a hero is presented in battle: what differs from one hero's template to the next.</summary>
public sealed class KyBattleHeroParam : Component
{
    public int m_defaultFaceId = 1;
    public int m_battleDefaultFaceId = 1;

    /// <summary>Where its name stands, from its feet.</summary>
    public Vector3 m_guiNamePosOffset = new(0, 1.8f, 0);

    /// <summary>The capsule that skills must hit.</summary>
    public float PreciseColliderHeight = 2, PreciseColliderRadius = 0.4f;
}
