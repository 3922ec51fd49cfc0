/*
 * Shows one label of a group with its mark, and lets a click add it to the favourites' row or take
 * it out. The click goes to the view, which changes its list and then calls onSelected or
 * onUnselected on the cells until one of them answers true.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>A label of a group.</summary>
public sealed class ProfileSelectFavoriteProfileLabelComponent : CustomListViewItem<ProfileSelectFavoriteProfileLabelItem>
{
    public Image imgProfileLabel = null!, imgSelected = null!;
    public Button btnSelect = null!;
    public TextLabel? labelText;
    public LayoutElement layoutElement = null!;
    public int smallLabelWidth, largeLabelWidth;

    public override void SetData(ProfileSelectFavoriteProfileLabelItem item)
    {
        Item = item;
        imgProfileLabel.Enabled = true;
        imgSelected.SceneObject.SetActive(item.IsSelected);
        btnSelect.Interactable = true;
        // The text is optional, and without it there is nothing to take the width from.
        if (labelText == null) return;
        labelText.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.EXITEM, item.ProfileLabel.text_id);
        ProfileLabelUtility.SetLayoutElementWidthFromLabelSize(labelText, layoutElement, smallLabelWidth, largeLabelWidth);
    }

    /// <returns>whether this is that label</returns>
    public bool onSelected(int profileLabelNo) => Mark(profileLabelNo, isSelected: true);
    public bool onUnselected(int profileLabelNo) => Mark(profileLabelNo, isSelected: false);

    protected override void StartStep() => btnSelect.Click.Add(() =>
    {
        // The number is read at the click, so it is that of the item the cell shows then.
        int number = Item.ProfileLabel.id;
        if (Item.View.IsExistProfileLabelNo(number)) Item.View.RemoveFavoriteProfileLabelFromLabelNo(number);
        else Item.View.AddFavoriteProfileLabel(number);
    });

    private bool Mark(int number, bool isSelected)
    {
        // The view also asks inactive cells, and one that has not been given data has no Item.
        if (Item is null || Item.ProfileLabel.id != number) return false;
        // The item keeps the mark too, so that SetData shows it again if the cell is refilled from
        // the same item.
        Item.IsSelected = isSelected;
        imgSelected.SceneObject.SetActive(isSelected);
        return true;
    }
}
