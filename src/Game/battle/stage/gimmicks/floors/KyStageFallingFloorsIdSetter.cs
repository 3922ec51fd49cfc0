/*
 * Numbers the falling floors among its children once at the start, then removes itself.
 */
namespace Vandrix;

/// <summary>Numbers the falling floors below it, and goes.</summary>
public sealed class KyStageFallingFloorsIdSetter : Component
{
    public void SetIdFallingFloors()
    {
        // Floors that already have an id still count: ids 0, 7, 0 call for 1 and 3.
        foreach ((int i, KyStageLandFallingFloor floor) in GetComponentsInChildren<KyStageLandFallingFloor>().Index())
            if (floor.m_Id == 0) floor.SetFallingFloorId(i + 1);
    }

    protected override void StartStep()
    {
        SetIdFallingFloors();
        Destroy(this);
    }
}
