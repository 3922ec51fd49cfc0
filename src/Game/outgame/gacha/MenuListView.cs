namespace Main.Abatar;

/// <summary>The menu of draws.</summary>
public sealed class MenuListView : Common.MainContentView;
