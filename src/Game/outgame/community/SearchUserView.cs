namespace Main.Community;

/// <summary>The search for other players.</summary>
public sealed class SearchUserView : Common.MainContentView;
