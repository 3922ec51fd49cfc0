/*
 * Shows players as GuildProfileComponent rows, replaced together by SetData.
 */
using Main.Common;

namespace Main.Community.UserGuild;

public sealed class GuildProfileList : CustomListView<GuildProfileComponent, GuildProfileItem>
{
    public void SetData(List<GuildProfileItem> itemList) => DataSource.Refill(itemList);
}
