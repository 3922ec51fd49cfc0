namespace Main.Account.DeckEdit;

/// <summary>Lets a card of the deck be dragged onto another slot.</summary>
public sealed class DeckCardListDragSupport : DragSupport<DeckCard>
{
    private static readonly Vector3 s_offset = new(-5, 5, 0);

    /// <summary>What follows the finger.</summary>
    public DeckCard DragInfo = null!;

    /// <summary>A drag up or down scrolls the list in which the deck lies.</summary>
    public override bool CanDrag(PointerEvent e) => MathF.Abs(e.Delta.X) >= MathF.Abs(e.Delta.Y);

    public override void Dropped(bool success)
    {
        if (DragInfo != null) DragInfo.SceneObject.SetActive(false);
    }

    protected override void InitDrag(PointerEvent e)
    {
        Data = GetComponent<DeckCard>()!;
        DragInfo.Transform.SetParent(DragPoint, keepWorldPlacement: false);
        DragInfo.Transform.LocalPosition = s_offset;
        DragInfo.Dispose();
        DragInfo.SetData(Data.Item);
        DragInfo.SceneObject.SetActive(true);
    }
}
