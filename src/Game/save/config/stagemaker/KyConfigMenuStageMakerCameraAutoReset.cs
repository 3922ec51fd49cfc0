namespace Vandrix;

/// <summary>Whether the camera turns back behind the builder.</summary>
public sealed class KyConfigMenuStageMakerCameraAutoReset : KyConfigMenuContentCameraAutoReset;
