namespace Vandrix;

/// <summary>A background that the stage can have.</summary>
public sealed class KyStageMakerUiBgItem(KyMasterDataStageMakerStageRecord record) : IItemHeight
{
    public KyMasterDataStageMakerStageRecord Record = record;
    public ItemType Type = ItemType.Middle;

    /// <summary>The stage has it now.</summary>
    public bool IsSelected;

    /// <summary>The place in the list.</summary>
    public enum ItemType { Top, Middle, Bottom }

    public float Height { get; set; }
}
