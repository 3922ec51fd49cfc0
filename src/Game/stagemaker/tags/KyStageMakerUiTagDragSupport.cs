/*
 * Shows a picture of a chosen tag at the drag point while it is being dragged. InitDrag fills the
 * picture from the dragged item, and Dropped hides it whether or not the drop succeeded; the swap
 * itself is left to the drop target. Empty places cannot be dragged.
 */
namespace Vandrix;

/// <summary>Lets a chosen tag be dragged to another place.</summary>
public sealed class KyStageMakerUiTagDragSupport : DragSupport<KyStageMakerUiTagComponent>
{
    private static readonly Vector3 s_offset = new(-5, 5, 0);

    /// <summary>What follows the finger.</summary>
    public KyStageMakerUiTagComponent dragImage = null!;

    public override bool CanDrag(PointerEvent e) => Data!.Item.TagRecord is not null;
    public override void Dropped(bool success) => HideDragImage();

    public void ShowDragImage(KyStageMakerUiTagItem item)
    {
        dragImage.Transform.SetParent(DragPoint, keepWorldPlacement: false);
        dragImage.Transform.LocalPosition = s_offset;
        dragImage.SetData(item);
        dragImage.SceneObject.SetActive(true);
    }

    public void HideDragImage() => dragImage.SceneObject.SetActive(false);

    protected override void StartStep()
    {
        // CanDrag and InitDrag read the item through Data, so it has to be set before the first
        // drag.
        Data = GetComponent<KyStageMakerUiTagComponent>();
        HideDragImage();
    }

    protected override void InitDrag(PointerEvent e) => ShowDragImage(Data!.Item);
}
