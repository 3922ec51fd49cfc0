namespace Main.Account.Profile;

/// <summary>Lets a favourite label be dragged to another place.</summary>
public sealed class ProfileFavoriteProfileLabelComponentDragSupport : DragSupport<ProfileFavoriteLabelComponent>
{
    private static readonly Vector3 s_offset = new(-5, 5, 0);

    /// <summary>What follows the finger.</summary>
    public ProfileFavoriteLabelComponent dragImage = null!;

    public override bool CanDrag(PointerEvent e) => GetComponent<ProfileFavoriteLabelComponent>()!.Item.Label is not null;
    public override void Dropped(bool success) => dragImage.SceneObject.SetActive(false);

    protected override void StartStep() => dragImage.SceneObject.SetActive(false);

    protected override void InitDrag(PointerEvent e)
    {
        Data = GetComponent<ProfileFavoriteLabelComponent>()!;
        dragImage.Transform.SetParent(DragPoint, keepWorldPlacement: false);
        dragImage.Transform.LocalPosition = s_offset;
        dragImage.Dispose();
        dragImage.SetData(Data.Item);
        dragImage.SceneObject.SetActive(true);
    }
}
