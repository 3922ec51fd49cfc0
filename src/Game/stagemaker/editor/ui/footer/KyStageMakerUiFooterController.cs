namespace Vandrix;

/// <summary>The editor's footer.</summary>
public sealed class KyStageMakerUiFooterController : Main.FooterUnderScreens;
