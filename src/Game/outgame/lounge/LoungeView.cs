namespace Main.Sns.Lounge;

/// <summary>The list of lounges.</summary>
public sealed class LoungeView : Common.MainContentView;
