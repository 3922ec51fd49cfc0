/*
 * Binds a GuildIconItem to the images of an emblem. SetData reloads the three layers only when the
 * icon id differs from the one drawn last, while the badge is asked for anew whenever there is an
 * icon. The layers share one disposable and the badge has its own, so either can be replaced
 * without cutting off the other.
 */
using System.Reactive.Disposables;
using Main.Common;

namespace Main.Community.UserGuild;

/// <summary>Draws a guild's emblem out of three tinted layers, with the badge of its grade on top.</summary>
public sealed class GuildIconComponent : CustomListViewItem<GuildIconItem>
{
    private const int OwnGrade = -1;

    public Image m_imgBase = null!, m_imgPict = null!, m_imgFrame = null!, m_imgRank = null!;
    public Button? m_btnSelect;
    public SceneObject? m_objSelected;
    private readonly CompositeDisposable m_layerLoads = [];
    private readonly SerialDisposable m_rankLoad = new();
    private KyMasterDataExItemGuildIconRecord? m_shown;

    public override void SetData(GuildIconItem item)
    {
        Item = item;
        if (m_objSelected != null) m_objSelected.SetActive(item.IsSelected);
        // Without a record the pictures stay as they were; only the selection mark has changed.
        if (item.GuildIcon is not { } icon) return;
        if (icon.id != m_shown?.id) ShowLayers(icon);
        // A param1 of 3 gives an item of Rank 5 the badge of 3; with -1, or without the record, it
        // keeps 5.
        int forAll = (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.GUILD_ICON_RANK_VISIBILITY)?.param1 ?? OwnGrade);
        int rank = forAll == OwnGrade ? item.Rank : forAll;
        m_rankLoad.Disposable = m_imgRank.ShowLoaded(rank == 0 ? null : icon.RankFilePath(rank));
    }

    protected override void StartStep()
    {
        if (m_btnSelect != null) m_btnSelect.Click.Add(() => Item.OnTapCallback?.Invoke(Item.GuildIcon!.id));
    }

    protected override void DestructionStep()
    {
        m_layerLoads.Dispose();
        m_rankLoad.Dispose();
        base.DestructionStep();
    }

    private void ShowLayers(KyMasterDataExItemGuildIconRecord icon)
    {
        m_shown = icon;
        // Clear drops the loads of the previous emblem and leaves the container usable, which
        // Dispose would not.
        m_layerLoads.Clear();
        ShowLayer(m_imgBase, icon.BaseFilePath(), icon.base_color);
        ShowLayer(m_imgPict, icon.PictFilePath(), icon.pict_color);
        ShowLayer(m_imgFrame, icon.FrameFilePath(), icon.frame_color);
    }

    private void ShowLayer(Image layer, string path, Color colour)
    {
        layer.Color = colour;
        m_layerLoads.Add(layer.ShowLoaded(path));
    }
}
