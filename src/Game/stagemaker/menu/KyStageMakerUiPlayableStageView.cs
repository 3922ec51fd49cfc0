namespace Vandrix;

/// <summary>An empty screen. It lies over the editor, whose own interface is seen through it.</summary>
public sealed class KyStageMakerUiPlayableStageView : Main.Common.MainContentView;
