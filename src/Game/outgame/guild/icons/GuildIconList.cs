using Main.Common;

namespace Main.Community.UserGuild;

/// <summary>Emblems to choose one from.</summary>
public sealed class GuildIconList : CustomTileView<GuildIconComponent, GuildIconItem>
{
    public void SetData(List<GuildIconItem> itemList) => DataSource.Refill(itemList);

    public void UpdateSelection(int aGuildIconId)
    {
        foreach (GuildIconItem item in DataSource) item.IsSelected = item.GuildIcon?.id == aGuildIconId;
        UpdateItems();
    }

    /// <summary>The first one's while none is chosen. The list must not be empty.</summary>
    public int SelectedIconId() => (DataSource.Find(static item => item.IsSelected) ?? DataSource[0]).GuildIcon!.id;
}
