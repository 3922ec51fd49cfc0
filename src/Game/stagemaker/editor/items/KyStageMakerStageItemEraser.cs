namespace Vandrix;

/// <summary>The tool that takes pieces away.</summary>
public sealed class KyStageMakerStageItemEraser : KyStageMakerStageItemBase;
