namespace Vandrix;

/// <summary>The steering of the flyer that hunts for its hero; it climbs steeply.</summary>
public sealed class KyHeroActionEagle_IntelFreeFly : FreeFlySteering, Eagle_Intel
{
    public KyHeroActionEagle_IntelFreeFly() => m_UpMoveSpeed = 2;

    public Vector3 Distination
    {
        get => Destination;
        set => Destination = value;
    }
}
