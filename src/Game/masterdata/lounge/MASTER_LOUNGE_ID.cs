namespace Vandrix;

/// <summary>Coded values of lounges. Both lists use the same numbers.</summary>
public enum MASTER_LOUNGE_ID
{
    // Kinds of lounges.
    LOUNGE_PUBLIC = 2, LOUNGE_CUSTOM = 1,

    // Whether a public lounge is open.
    PUBLIC_OPEN = 1, PUBLIC_CLOSE = 2,
}
