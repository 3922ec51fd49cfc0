namespace Vandrix;

/// <summary>Who sees a timeline event, and how.</summary>
[Flags]
public enum EventFlag : uint
{
    None = 0,

    /// <summary>Only for the hero that the local player steers.</summary>
    OnlyManual = 1,
    Once = 2,

    /// <summary>For all others.</summary>
    OnlyRemote = 4,

    /// <summary>Only where the target is the player's hero and the owner is not.</summary>
    OnlyTarget = 8,

    /// <summary>The event's movement turns with the move direction.</summary>
    MoveDirRot = 16,

    /// <summary>Only for the hero that the player's camera follows.</summary>
    OnlyManualCamera = 32,

    /// <summary>For all others.</summary>
    OnlyRemoteCamera = 64,
}
