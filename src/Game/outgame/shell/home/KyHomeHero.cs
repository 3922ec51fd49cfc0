namespace Vandrix;

/// <summary>How far the hero of the home stage steps aside while its costume and medals are chosen.</summary>
public sealed class KyHomeHero : Component
{
    public Vector3 m_AdjustPositionInCustomView;

    /// <summary>In degrees.</summary>
    public Vector3 m_AdjustRotationInCustomView;
}
