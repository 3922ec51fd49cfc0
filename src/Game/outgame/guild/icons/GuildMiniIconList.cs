using Main.Common;

namespace Main.Community.UserGuild;

/// <summary>The guilds of a player, or of a competition's team.</summary>
public sealed class GuildMiniIconList : CustomTileView<GuildMiniIconComponent, GuildMiniIconItem>
{
    public void SetData(List<GuildMiniIconItem> itemList) => DataSource.Refill(itemList);
}
