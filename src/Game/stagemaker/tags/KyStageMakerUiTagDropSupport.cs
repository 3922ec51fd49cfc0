namespace Vandrix;

/// <summary>Swaps a place of the chosen tags with the one that is dropped on it.</summary>
public sealed class KyStageMakerUiTagDropSupport : Component, IDropSupport<KyStageMakerUiTagComponent>
{
    public KyStageMakerUiEditTagView view = null!;

    private KyStageMakerUiTagComponent tagComponent = null!;

    public bool CanReceiveDrop(KyStageMakerUiTagComponent data, PointerEvent e) => true;

    public void Drop(KyStageMakerUiTagComponent data, PointerEvent e) =>
        view.SwapSelectedTag(tagComponent.Item.SelectedTagIndex, data.Item.SelectedTagIndex);

    public void DropCanceled(KyStageMakerUiTagComponent data, PointerEvent e) { }

    protected override void StartStep() => tagComponent = GetComponent<KyStageMakerUiTagComponent>()!;
}
