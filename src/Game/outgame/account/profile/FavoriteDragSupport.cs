/*
 * Starts a drag only from a filled place, and shows dragImage, a second row with the same item,
 * while it lasts. The dragged row itself goes into Data, and the subclass decides through IsFilled
 * what counts as filled.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>Lets a favourite be dragged to another place, with a copy of it under the finger.</summary>
public abstract class FavoriteDragSupport<TRow, TItem> : DragSupport<TRow> where TRow : CustomListViewItem<TItem>
{
    private static readonly Vector3 s_offset = new(-5, 5, 0);

    /// <summary>What follows the finger.</summary>
    public TRow dragImage = null!;

    public override bool CanDrag(PointerEvent e) => IsFilled(GetComponent<TRow>()!.Item);
    public override void Dropped(bool success) => HideDragImage();

    protected abstract bool IsFilled(TItem place);

    protected override void StartStep() => HideDragImage();

    protected override void InitDrag(PointerEvent e)
    {
        Data = GetComponent<TRow>()!;
        // The world placement is not kept, so that s_offset below is measured from DragPoint,
        // wherever the copy was before.
        dragImage.Transform.SetParent(DragPoint, keepWorldPlacement: false);
        dragImage.Transform.LocalPosition = s_offset;
        dragImage.Dispose();
        dragImage.SetData(Data.Item);
        dragImage.SceneObject.SetActive(true);
    }

    private void HideDragImage() => dragImage.SceneObject.SetActive(false);
}
