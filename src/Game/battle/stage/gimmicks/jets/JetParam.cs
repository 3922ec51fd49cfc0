namespace Vandrix;

/// <summary>How a jet blows: along the up axis of its transform, fading between two heights.</summary>
[TemplateRecord]
public sealed class JetParam
{
    [NotInTemplate] public Transform trans = null!;

    /// <summary>In metres a second for each second.</summary>
    public float pushPower = 5;
    public float beginPushPowerLimitDist = 2, endPushPowerLimitDist = 10;

    /// <summary>The exponent with which it fades.</summary>
    public float pushPowerLimitRate = 1;

    /// <summary>What is left of a fall.</summary>
    public float fallRate = 1;
}
