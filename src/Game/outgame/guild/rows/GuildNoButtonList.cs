/*
 * Shows guilds as GuildNoButtonComponent rows, replaced together by SetData.
 */
using Main.Common;

namespace Main.Community.UserGuild;

public sealed class GuildNoButtonList : CustomListView<GuildNoButtonComponent, GuildNoButtonItem>
{
    public void SetData(List<GuildNoButtonItem> itemList) => DataSource.Refill(itemList);
}
