namespace Vandrix;

/// <summary>Follows the player's hero.</summary>
public sealed class KyPlayerCamera : KyCameraBase;
