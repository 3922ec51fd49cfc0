using Main.Common;

namespace Vandrix;

/// <summary>All pieces, under headings. They differ in size, so each has a row of its own from the beginning.</summary>
public sealed class KyStageMakerUiSelectStageItemList
    : CustomTileView<KyStageMakerUiSelectStageItemComponent, KyStageMakerUiSelectStageItem>
{
    /// <summary>Under a piece, and under one that lies in a slot.</summary>
    [TemplateField(Required = true)] public Sprite SpriteButton = null!, SpriteButtonSelected = null!;

    public void SetData(IEnumerable<KyStageMakerUiSelectStageItem> itemList) =>
        DataSource = new ObservableList<KyStageMakerUiSelectStageItem>(itemList);

    /// <returns>of the piece under the cursor; 0 when there is none</returns>
    public int GetTargetStageItemId() => DataSource.FirstOrDefault(static item => item.IsTarget)?.StageItemRecord!.id ?? 0;

    public void SetTargetCursor(int id)
    {
        foreach (KyStageMakerUiSelectStageItem item in DataSource)
        {
            item.IsTarget = item.Is(id);
            if (item.IsTarget) KyStageMakerUiSelectStageItemInfo.Instance.Open(item.StageItemRecord!.stageItemDetails);
        }
        UpdateItems();
    }

    public void ClearTargetCursor()
    {
        ForgetTarget();
        UpdateItems();
    }

    public void UseItem(int id, bool aIsClearTargetCursor) => Mark(id, true, aIsClearTargetCursor);
    public void UnuseItem(int id, bool aIsClearTargetCursor) => Mark(id, false, aIsClearTargetCursor);

    public override bool CanOptimize() => false;
    public override void ScrollUpdate() { }
    public override void SetScrollValue(float value, bool callScrollUpdate) { }

    private void Mark(int id, bool isUse, bool isCursorCleared)
    {
        foreach (KyStageMakerUiSelectStageItem item in DataSource)
            if (item.Is(id)) item.IsUse = isUse;
        if (isCursorCleared) ForgetTarget();
        UpdateItems();
    }

    private void ForgetTarget()
    {
        foreach (KyStageMakerUiSelectStageItem item in DataSource) item.IsTarget = false;
        KyStageMakerUiSelectStageItemInfo.Instance.Close();
    }
}
