namespace Main.Account.Profile;

/// <summary>A place in a row of favourite labels.</summary>
public sealed class ProfileFavoriteLabelItem(KyMasterDataExItemProfileLabelRecord? label, Action<int>? onClick, int favoriteLabelIndex)
{
    /// <summary>None: the place is empty.</summary>
    public KyMasterDataExItemProfileLabelRecord? Label { get; set; } = label;
    public Action<int>? OnClick { get; } = onClick;
    public int FavoriteLabelIndex { get; } = favoriteLabelIndex;
}
