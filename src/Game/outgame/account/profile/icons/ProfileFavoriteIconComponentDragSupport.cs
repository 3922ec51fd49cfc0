namespace Main.Account.Profile;

/// <summary>Lets a favourite icon be dragged to another place.</summary>
public sealed class ProfileFavoriteIconComponentDragSupport : DragSupport<ProfileFavoriteIconComponent>
{
    private static readonly Vector3 s_offset = new(-5, 5, 0);

    /// <summary>What follows the finger.</summary>
    public ProfileFavoriteIconComponent dragImage = null!;

    public override bool CanDrag(PointerEvent e) => GetComponent<ProfileFavoriteIconComponent>()!.Item.Icon is not null;
    public override void Dropped(bool success) => HideDragImage();

    protected override void StartStep() => HideDragImage();

    protected override void InitDrag(PointerEvent e)
    {
        Data = GetComponent<ProfileFavoriteIconComponent>()!;
        ShowDragImage(Data.Item);
    }

    private void ShowDragImage(ProfileFavoriteIconItem item)
    {
        dragImage.Transform.SetParent(DragPoint, keepWorldPlacement: false);
        dragImage.Transform.LocalPosition = s_offset;
        dragImage.Dispose();
        dragImage.SetData(item);
        dragImage.SceneObject.SetActive(true);
    }

    private void HideDragImage() => dragImage.SceneObject.SetActive(false);
}
