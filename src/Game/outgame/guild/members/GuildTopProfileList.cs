/*
 * Gives each member row one of two fixed heights, taken from DefaultItem, before the items reach
 * the list.
 */
using Main.Common;

namespace Main.Community.UserGuild;

/// <summary>A guild's members on its own screen.</summary>
public sealed class GuildTopProfileList : CustomListViewHeight<GuildTopProfileComponent, GuildTopProfileItem>
{
    public void SetData(List<GuildTopProfileItem> itemList)
    {
        foreach (GuildTopProfileItem item in itemList)
            item.Height = item.guild.CanPost() ? DefaultItem.m_heightJoin : DefaultItem.m_heightNotJoin;
        DataSource.Refill(itemList);
    }

    protected override void CreationStep()
    {
        // SetData supplies the heights, so measuring is switched off before StartUp.
        MeasureHeights = false;
        StartUp();
    }
}
