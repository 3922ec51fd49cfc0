/*
 * Shows guilds as GuildComponent rows, replaced together by SetData.
 */
using Main.Common;

namespace Main.Community.UserGuild;

public sealed class GuildList : CustomListView<GuildComponent, GuildItem>
{
    public void SetData(List<GuildItem> itemList) => DataSource.Refill(itemList);
}
