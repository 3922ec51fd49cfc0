namespace Vandrix;

/// <summary>An entry of the catalogue: a heading or a piece.</summary>
public sealed class KyStageMakerUiSelectStageItem
{
    public ItemType Type;
    public string CategoryName = "";
    public KyMasterDataStageMakerItemRecord? StageItemRecord;

    /// <summary>The cursor is on the piece.</summary>
    public bool IsTarget;

    /// <summary>The piece lies in one of the builder's slots.</summary>
    public bool IsUse;

    public KyStageMakerUiSelectStageItem(string categoryName) => CategoryName = categoryName;

    public KyStageMakerUiSelectStageItem(KyMasterDataStageMakerItemRecord stageItemRecord)
    {
        Type = ItemType.Material;
        StageItemRecord = stageItemRecord;
    }

    public enum ItemType { CategoryName, Material }

    public bool Is(int stageItemId) => StageItemRecord?.id == stageItemId;
}
