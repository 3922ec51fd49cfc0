/*
 * Draws one place of a favourites' row, filled or empty, and reports a click on it with the
 * place's index.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>One of a player's favourite labels.</summary>
public sealed class ProfileFavoriteLabelComponent : CustomListViewItem<ProfileFavoriteLabelItem>
{
    public Image label = null!;
    public Button? button;

    /// <summary>Shown with a label, and without one. They can be the same object, which is then hidden without.</summary>
    public SceneObject elementObject = null!, emptyObject = null!;
    public TextLabel? labelText;
    public LayoutElement layoutElement = null!;
    public float smallLabelWidth, largeLabelWidth;

    public override void SetData(ProfileFavoriteLabelItem item)
    {
        Item = item;
        bool isFilled = item.Label is not null;
        label.Enabled = isFilled;
        // This call comes before the one for elementObject because the last one wins when both are
        // the same object: it ends up shown with a label and hidden without.
        emptyObject.SetActive(!isFilled);
        elementObject.SetActive(isFilled);
        if (labelText != null)
        {
            labelText.Text = item.Label is { } shown ? KyMasterDataText.GetText(TEXT_GROUP_INDEX.EXITEM, shown.text_id) : "";
            ProfileLabelUtility.SetLayoutElementWidthFromLabelSize(labelText, layoutElement, smallLabelWidth, largeLabelWidth);
        }
        // A row that is only looked at has no handler, so its button is off.
        if (button != null) button.Interactable = item.OnClick is not null;
    }

    protected override void StartStep()
    {
        // Item is read at the click and not here, so a cell that has since been given another item
        // reports that item's place.
        if (button != null) button.Click.Add(() => Item.OnClick?.Invoke(Item.FavoriteLabelIndex));
    }
}
