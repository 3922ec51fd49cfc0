/*
 * Shows one selectable tag in a category's list and leaves the decision about a tap to the view
 * that holds the selection. A tap asks that view to add or remove the tag's id. If the selection
 * changes, the view calls onSelected or onUnselected on its rows until one of them answers true,
 * and only then does the highlight change.
 */
using Main.Common;

namespace Vandrix;

/// <summary>A tag that can be chosen. A tap chooses it, or gives it up again.</summary>
public sealed class KyStageMakerUiEditTagComponent : CustomListViewItem<KyStageMakerUiEditTagItem>
{
    public Image imgBase = null!, imgSelected = null!;
    public Button btnSelect = null!;
    public TextLabel labelText = null!;
    public LayoutElement layoutElement = null!;
    public float smallestLabelWidth, smallLabelWidth, middleLabelWidth, largeLabelWidth;

    public override void SetData(KyStageMakerUiEditTagItem item)
    {
        Item = item;
        imgBase.Enabled = true;
        imgSelected.SceneObject.SetActive(item.IsSelected);
        btnSelect.Interactable = true;
        labelText.Text = item.TagRecord.Text ?? "";
        KyStageMakerTagUtility.SetLayoutElementWidthFromTagSize(
            labelText.Text, layoutElement, smallestLabelWidth, smallLabelWidth, middleLabelWidth, largeLabelWidth);
    }

    /// <returns>whether this is that tag</returns>
    public bool onSelected(int tagId) => Mark(tagId, isSelected: true);
    public bool onUnselected(int tagId) => Mark(tagId, isSelected: false);

    protected override void StartStep() => btnSelect.OnClickUnique(_ =>
    {
        int id = Item.TagRecord.id;
        if (Item.View.IsExistTagId(id)) Item.View.RemoveSelectedTagByTagId(id);
        else Item.View.AddSelectedTag(id);
    }).BindTo(this);

    private bool Mark(int tagId, bool isSelected)
    {
        // A row that has no item yet answers false, so the view's search simply goes on to the
        // next one.
        if (Item is null || Item.TagRecord.id != tagId) return false;
        // Kept in the item as well as in the picture, so that SetData with the same item shows the
        // same state again.
        Item.IsSelected = isSelected;
        imgSelected.SceneObject.SetActive(isSelected);
        return true;
    }
}
