namespace Vandrix;

/// <summary>The store's results that the shop tells apart.</summary>
public static class StoreCodes
{
    /// <summary>Set in every code with which the store says that it has taken no payment.</summary>
    public const int PaymentErrorBit = 0x80000;
    public const int Cancelled = PaymentErrorBit | 0x8, SwitchedOff = PaymentErrorBit | 0xE, UnknownProduct = PaymentErrorBit | 0x4;

    /// <summary>That of an answer that was cut off: the payment may have been taken.</summary>
    public const int Unknown = -1;
}
