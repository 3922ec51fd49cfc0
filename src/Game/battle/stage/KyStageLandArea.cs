namespace Vandrix;

/// <summary>Tells to which land a trigger belongs.</summary>
public sealed class KyStageLandArea : Component
{
    public KyStageLand? m_land;
}
