/*
 * Steps the camera's turning speed by one at each tap; at 10, a step up gives 11 and is clamped to
 * 10.
 */
namespace Vandrix;

/// <summary>How fast a drag turns the camera.</summary>
public class KyConfigMenuContentTurnAroundSpeed() : ConfigStepperEntry(MinTurnAroundSpeedLevel, MaxTurnAroundSpeedLevel)
{
    public const int MinTurnAroundSpeedLevel = 1, MaxTurnAroundSpeedLevel = 10;

    protected override int Value { get => KyConfigParam.TurnAroundSpeed; set => KyConfigParam.TurnAroundSpeed = value; }
}
