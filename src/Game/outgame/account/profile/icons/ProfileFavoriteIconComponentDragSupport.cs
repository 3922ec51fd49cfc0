namespace Main.Account.Profile;

/// <summary>Lets a favourite icon be dragged to another place.</summary>
public sealed class ProfileFavoriteIconComponentDragSupport : DragSupport<ProfileFavoriteIconComponent>
{
    private static readonly Vector3 s_offset = new(-5, 5, 0);

    /// <summary>What follows the finger.</summary>
    public ProfileFavoriteIconComponent dragImage = null!;

    public override bool CanDrag(PointerEvent e) => GetComponent<ProfileFavoriteIconComponent>()!.Item.Icon is not null;
    public override void Dropped(bool success) => dragImage.SceneObject.SetActive(false);

    protected override void StartStep() => dragImage.SceneObject.SetActive(false);

    protected override void InitDrag(PointerEvent e)
    {
        Data = GetComponent<ProfileFavoriteIconComponent>()!;
        dragImage.Transform.SetParent(DragPoint, keepWorldPlacement: false);
        dragImage.Transform.LocalPosition = s_offset;
        dragImage.Dispose();
        dragImage.SetData(Data.Item);
        dragImage.SceneObject.SetActive(true);
    }
}
