/*
 * Shows one place in a row of favourite icons, filled or empty, and reports a tap with the number
 * of that place.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>One of a player's favourite icons.</summary>
public sealed class ProfileFavoriteIconComponent : CustomListViewItem<ProfileFavoriteIconItem>
{
    public Image icon = null!;
    public Button? button;

    /// <summary>Shown in an empty place; none: the place itself is hidden.</summary>
    public SceneObject? emptyObject;

    public override void SetData(ProfileFavoriteIconItem item)
    {
        Item = item;
        SetActiveEmptyObject(item.Icon is null);
        disposables.Add(icon.ShowLoaded(item.Icon?.Path()));
        // An item without a handler belongs to a row that is only looked at.
        if (button != null) button.Interactable = item.OnClick is not null;
    }

    public void SetActiveEmptyObject(bool isActive)
    {
        if (emptyObject != null) emptyObject.SetActive(isActive);
        else SceneObject.SetActive(!isActive);
    }

    protected override void StartStep()
    {
        // The handler is added once and reads Item at the tap, so it stays right when SetData
        // gives this cell another place.
        if (button != null) button.Click.Add(() => Item.OnClick?.Invoke(Item.FavoriteIconIndex));
    }
}
