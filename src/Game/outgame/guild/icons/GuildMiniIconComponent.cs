/*
 * Binds a GuildMiniIconItem to a tile: IsJoin picks one of two roots, and for a joined guild with
 * a record the layers, badge and short name follow. The tap handler reads Item when it runs, so a
 * tile that was bound again answers for the guild it shows then.
 */
using Main.Common;

namespace Main.Community.UserGuild;

/// <summary>Draws a guild's small emblem with its short name.</summary>
public sealed class GuildMiniIconComponent : CustomListViewItem<GuildMiniIconItem>
{
    /// <summary>Shown for a guild, and for none.</summary>
    public SceneObject? m_objJoin, m_objNotJoin;
    public Image m_imgBase = null!, m_imgPict = null!, m_imgFrame = null!, m_imgRank = null!;
    public TextLabel m_txtShortName = null!;
    public Button? m_btnIcon;

    public override void SetData(GuildMiniIconItem item)
    {
        Item = item;
        if (m_objJoin != null) m_objJoin.SetActive(item.IsJoin);
        if (m_objNotJoin != null) m_objNotJoin.SetActive(!item.IsJoin);
        // Returns before pictures and name are touched, so they keep what they last showed.
        if (!item.IsJoin || item.Record is not { } icon) return;
        ShowLayer(m_imgBase, icon.BaseFilePath(), icon.base_color);
        ShowLayer(m_imgPict, icon.PictFilePath(), icon.pict_color);
        ShowLayer(m_imgFrame, icon.FrameFilePath(), icon.frame_color);
        disposables.Add(m_imgRank.ShowLoaded(item.Rank == 0 ? null : icon.RankFilePath(item.Rank)));
        m_txtShortName.Text = item.ShortName;
    }

    protected override void StartStep()
    {
        if (m_btnIcon == null) return;
        m_btnIcon.OnClickUnique(_ =>
        {
            // Items made from an icon id and a short name hold no Guild, so a tap on them does
            // nothing.
            if (Item.Guild is { } guild) Item.OnTapCallback?.Invoke(guild);
        }).BindTo(this);
    }

    private void ShowLayer(Image layer, string path, Color colour)
    {
        layer.Color = colour;
        disposables.Add(layer.ShowLoaded(path));
    }
}
