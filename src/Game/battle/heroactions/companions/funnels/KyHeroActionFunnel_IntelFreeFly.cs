namespace Vandrix;

/// <summary>The steering of one of a hero's six flyers; it climbs gently.</summary>
public sealed class KyHeroActionFunnel_IntelFreeFly : FreeFlySteering, Funnel_Intel
{
    public KyHeroActionFunnel_IntelFreeFly() => m_UpMoveSpeed = 1;
}
