namespace Zt.Orv;

/// <summary>Holds the payment family's one implementation.</summary>
public sealed class OrvPaymentImpl
{
    public readonly IOrvPayment payment = new NativeOrvPayment();

    public static OrvPaymentImpl Instance { get; } = new();
}
