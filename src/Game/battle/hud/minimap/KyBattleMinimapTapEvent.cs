namespace Vandrix;

/// <summary>The settings of a minimap that grows when it is tapped.</summary>
public sealed class KyBattleMinimapTapEvent : Component
{
    public BoxCollider? m_TouchCollider;
    public RectTransform? m_RectTransform;
    public PositionTween? m_TweenPosition;
    public ScaleTween? m_TweenScale;
    public float m_SwipeDistanceThreshold;

    public enum Zoom { Out, In }
}
