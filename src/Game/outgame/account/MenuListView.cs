namespace Main.Account;

/// <summary>A menu of the screens about the player's own things. Its template says where its entries lead.</summary>
public sealed class MenuListView : Common.MainContentView;
