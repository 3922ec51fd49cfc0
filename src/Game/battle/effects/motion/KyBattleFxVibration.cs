namespace Vandrix;

/// <summary>Shakes its object along each axis as a wave.</summary>
public sealed class KyBattleFxVibration : Component
{
    /// <summary>For each axis: where in its cycle it begins, how far it swings, and its cycles a second.</summary>
    public Vector3 Start, Size, Speed;

    private Vector3 originalLocalPosition, amount;

    public void Play()
    {
        amount = Fraction(Start);
        Enabled = true;
    }

    public void Stop() => Enabled = false;

    protected override void CreationStep() => originalLocalPosition = Transform.LocalPosition;

    protected override void FrameStep()
    {
        amount = Fraction(amount + Speed * Time.Delta);
        Transform.LocalPosition = originalLocalPosition + Vector3.Sin(amount * MathF.Tau) * Size;
    }

    protected override void DisablingStep()
    {
        Transform.LocalPosition = originalLocalPosition;
        Enabled = false;
    }

    private static Vector3 Fraction(Vector3 cycles) => cycles - Vector3.Truncate(cycles);
}
