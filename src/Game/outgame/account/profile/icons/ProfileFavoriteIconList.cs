using Main.Common;

namespace Main.Account.Profile;

/// <summary>A player's favourite icons, side by side.</summary>
public sealed class ProfileFavoriteIconList : CustomTileView<ProfileFavoriteIconComponent, ProfileFavoriteIconItem>
{
    /// <summary>Hidden while there is nothing to show.</summary>
    public SceneObject? emptyHiddenObject;

    /// <summary>Empty places are shown too.</summary>
    public bool isFillInEmpty;

    public static bool CanAddItem(KyMasterDataExItemIconRecord? icon, bool isFillInEmpty) => icon is not null || isFillInEmpty;

    /// <param name="onClickItem">gets the place; none: the row is only looked at</param>
    public void SetData(int[] favoriteIconNoList, Action<int>? onClickItem)
    {
        if (emptyHiddenObject != null) emptyHiddenObject.SetActive(isFillInEmpty || favoriteIconNoList.Any(static icon => icon > 0));
        List<ProfileFavoriteIconItem> items = [];
        foreach ((int place, int number) in favoriteIconNoList.Index())
        {
            KyMasterDataExItemIconRecord? icon = KyMasterDataExItemIcon.GetRecordById(number);
            if (CanAddItem(icon, isFillInEmpty)) items.Add(new(icon, onClickItem, place));
        }
        for (int place = favoriteIconNoList.Length; place < FavoriteRow.IconPlaces; place++) items.Add(new(null, onClickItem, place));
        DataSource.Refill(items);
    }

    /// <summary>The same places with other icons.</summary>
    public void UpdateData(int[] favoriteIconNoList)
    {
        for (int place = 0; place < DataSource.Count; place++)
            DataSource[place].Icon = KyMasterDataExItemIcon.GetRecordById(favoriteIconNoList[place]);
        UpdateItems();
    }
}
