namespace Vandrix;

/// <summary>Gives the thumb what it can do with the piece in the builder's hand.</summary>
public sealed class HandTools : Component
{
    private int _carriedId;

    /// <summary>The builder's hands are free again.</summary>
    public void LayDown() => KyStageMakerUiFooterMainMenu.Instance.ChangeActionType(KyStageMakerUiUseStageItemAction.ActionType.Unselected);

    protected override void FrameStep()
    {
        KyStageMakerStageItemBase? carried = KyStageMakerActiveStageItem.IsValid
            ? KyStageMakerActiveStageItem.Instance.SelectedObject
            : null;
        int id = carried == null ? 0 : carried.StageItemMastId;
        if (id == _carriedId) return;
        _carriedId = id;
        KyStageMakerUiRotateButton.Instance.SetEnable(carried != null && carried.StageItemRecord!.canRotate);
        if (carried == null) KyStageMakerUiFooterSubMenu.Instance.Close();
        else KyStageMakerUiFooterSubMenu.Instance.Open(
            carried.isEraser ? KyStageMakerUiFooterSubMenu.Mode.Erase : KyStageMakerUiFooterSubMenu.Mode.Put);
    }
}
