using Main.Common;

namespace Vandrix;

/// <summary>The backgrounds that a stage can have.</summary>
public sealed class KyStageMakerUiBgList : CustomListViewHeight<KyStageMakerUiBgComponent, KyStageMakerUiBgItem>
{
    /// <summary>Under an entry, and under that of the stage's own background.</summary>
    [TemplateField(Required = true)] public Sprite SpriteButton = null!, SpriteButtonSelected = null!;

    public void SetData(IEnumerable<KyStageMakerUiBgItem> itemList) => DataSource = new ObservableList<KyStageMakerUiBgItem>(itemList);

    public void OnClickItem(KyStageMakerUiBgItem item)
    {
        foreach (KyStageMakerUiBgItem entry in DataSource) entry.IsSelected = entry.Record.id == item.Record.id;
        UpdateItems();
    }

    protected override void CreationStep() => StartUp();
}
