namespace Vandrix;

/// <summary>A fountain that lifts the heroes inside it.</summary>
public sealed class KyStageJet : Component
{
    public JetParam m_jetParam => throw new NotSupportedException();
}

/// <summary>How a jet blows: along the up axis of its transform, fading between two heights.</summary>
public sealed record JetParam(
    Transform trans, float pushPower, float beginPushPowerLimitDist, float endPushPowerLimitDist, float pushPowerLimitRate, float fallRate);
