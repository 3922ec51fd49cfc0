namespace Vandrix;

/// <summary>Coded values in the rows of the products. Both lists use the same numbers.</summary>
public enum MASTER_VDX_DEFINE_PURCHASE
{
    // What players pay with: money or gems
    BY_CASH = 10, BY_BITMONEY = 20,

    // What they buy: gems, or gems that they can have once
    TYPE_BITMONEY = 20, TYPE_BITMONEY_ONCE = 25,
}
