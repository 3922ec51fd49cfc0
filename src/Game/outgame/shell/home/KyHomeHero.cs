namespace Vandrix;

/// <summary>How far the hero of the home stage steps aside while its costume and medals are chosen.</summary>
public sealed class KyHomeHero : Component
{
    public Vector3 m_AdjustPositionInCustomView;

    /// <summary>In degrees.</summary>
    public Vector3 m_AdjustRotationInCustomView;

    /// <summary>Takes the step, or takes it back.</summary>
    public void Shift(Transform moved, bool isAside)
    {
        float sign = isAside ? 1 : -1;
        moved.Position += m_AdjustPositionInCustomView * sign;
        moved.EulerAngles += m_AdjustRotationInCustomView * sign;
    }
}
