using Main.Common;

namespace Main.Account.Profile;

/// <summary>A player's favourite labels.</summary>
public sealed class ProfileFavoriteLabelList : CustomTileView<ProfileFavoriteLabelComponent, ProfileFavoriteLabelItem>
{
    /// <summary>Hidden while there is nothing to show.</summary>
    public SceneObject? emptyHiddenObject;

    /// <summary>Empty places are shown too.</summary>
    public bool isFillInEmpty;

    /// <param name="onClickItem">gets the place; none: the row is only looked at</param>
    public void SetData(int[] favoriteLabelNoList, Action<int>? onClickItem)
    {
        if (emptyHiddenObject != null) emptyHiddenObject.SetActive(isFillInEmpty || favoriteLabelNoList.Any(static label => label > 0));
        List<ProfileFavoriteLabelItem> items = [];
        foreach ((int place, int number) in favoriteLabelNoList.Index())
        {
            KyMasterDataExItemProfileLabelRecord? label = KyMasterDataExItemProfileLabel.GetById(number);
            if (label is not null || isFillInEmpty) items.Add(new(label, onClickItem, place));
        }
        for (int place = favoriteLabelNoList.Length; place < FavoriteRow.LabelPlaces; place++) items.Add(new(null, onClickItem, place));
        DataSource.Refill(items);
    }

    /// <summary>The same places with other labels.</summary>
    public void UpdateData(int[] favoriteLabelNoList)
    {
        for (int place = 0; place < DataSource.Count; place++)
            DataSource[place].Label = KyMasterDataExItemProfileLabel.GetById(favoriteLabelNoList[place]);
        UpdateItems();
    }
}
