namespace Main.Abatar;

/// <summary>The menu of draws.</summary>
public sealed class MenuListView : Common.MainContentView
{
    public bool isCardGachaView, isShowShopView;

    /// <summary>Marks the footer's button while there is something to draw for free.</summary>
    public void SetGachaBadge() => throw new NotSupportedException();
}
