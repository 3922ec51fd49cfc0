namespace Vandrix;

/// <summary>What the player wants when the Google account is linked to another member already.</summary>
public enum EOrvMappingAlreadyAction
{
    NONE, CANCEL,

    /// <summary>Keep this device's data: the link now leads to them.</summary>
    OVERRIDE,

    /// <summary>Go on with the other member's data.</summary>
    REVERT,
}
