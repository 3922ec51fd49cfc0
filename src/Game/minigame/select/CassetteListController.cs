/*
 * Builds one item per game and shifts the whole strip to bring the chosen one into place.
 * CreationStep lays out the first choice; after that the owner's index property drives SetPosition
 * and FocusItem. Items and games share their index, so the list of games must keep its order once
 * the items are made.
 */
using System.Reactive.Linq;

namespace minigame.cassetteSelect;

/// <summary>The strip of the menu's games, which brings the chosen one into the middle.</summary>
public sealed class CassetteListController : Component
{
    public CassetteSelectController owner = null!;
    public RowLayout layoutGroup = null!;
    public CassetteListItemController itemTemplate = null!;

    private RectTransform cachedTransform = null!;
    private Vector2 cachedItemSize;
    private CassetteListItemController[] items = [];

    public void CreateList(int initialIndex)
    {
        items = new CassetteListItemController[owner.Cassettes.Count];
        for (int i = 0; i < items.Length; i++)
        {
            CassetteListItemController item = Copy(itemTemplate);
            item.Transform.SetParent(Transform, keepWorldPlacement: false);
            item.SceneObject.SetActive(true);
            // Setup plays tweens that the item gathers in its CreationStep, so that step must have
            // run before this call.
            items[i] = item.Setup(owner.Cassettes[i].Image, i == initialIndex);
        }
    }

    public void SetPosition(int index) => cachedTransform.AnchoredPosition = GetListPosition(index);

    /// <summary>
    /// Half an item plus the items and gaps before it: at width 100 and spacing 10, index 0 gives
    /// -50 and index 2 gives -270.
    /// </summary>
    public Vector2 GetListPosition(int index) =>
        new(-cachedItemSize.X / 2 - (cachedItemSize.X + layoutGroup.Spacing.X) * index, 0);

    public void FocusItem(int oldIndex, int newIndex)
    {
        items[oldIndex].Unfocus();
        items[newIndex].Focus();
    }

    protected override void CreationStep()
    {
        cachedTransform = (RectTransform)Transform;
        cachedItemSize = new Vector2(itemTemplate.LayoutElement.PreferredWidth, itemTemplate.LayoutElement.PreferredHeight);
        int shown = owner.CurrentIndex;
        CreateList(shown);
        SetPosition(shown);
        // The property hands its present value to a new subscriber. That one is laid out above,
        // hence the skip. The captured variable remembers which item to lower at the next change.
        owner.CurrentIndexReactiveProperty.Skip(1).Subscribe(index =>
        {
            SetPosition(index);
            FocusItem(shown, index);
            shown = index;
        }).BindTo(this);
    }
}
