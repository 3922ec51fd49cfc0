namespace Vandrix;

/// <summary>Which way a drag turns the editor's camera.</summary>
public sealed class KyConfigMenuStageMakerCameraReverseLR : KyConfigMenuContentCameraReverseLR;
