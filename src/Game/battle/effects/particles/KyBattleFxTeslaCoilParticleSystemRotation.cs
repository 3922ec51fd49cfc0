namespace Vandrix;

/// <summary>Fans out the four sheets of a beam, so that it is equally wide at any length.</summary>
public sealed class KyBattleFxTeslaCoilParticleSystemRotation : Component
{
    private const int Sheets = 4;

    public Transform[] ChildTransforms = [];
    public float Length = 0.5f, Width = 0.05f;

    protected override void AfterFrameStep()
    {
        if (ChildTransforms.Length < Sheets || Length <= 0) return;
        float angle = MathF.Asin(Math.Clamp(Width / Length, -1, 1)) * Maths.RadiansToDegrees;
        ReadOnlySpan<float> yaws = [angle, angle + 180, -angle, 180 - angle];
        for (int i = 0; i < Sheets; i++) ChildTransforms[i].LocalEulerAngles = ChildTransforms[i].LocalEulerAngles with { Y = yaws[i] };
    }
}
