/*
 * Carries what a panel needs to fill its group: the group's record, the view that its labels
 * report to and the numbers already in the row.
 */
namespace Main.Account.Profile;

/// <summary>A group of labels.</summary>
public sealed class ProfileSelectFavoriteProfileLabelGroupItem(
    KyMasterDataExItemProfileLabelLRecord profileLabelL, ProfileSelectFavoriteProfileLabelView view, int[] selectedProfileLabelNoList)
{
    public KyMasterDataExItemProfileLabelLRecord ProfileLabelL { get; } = profileLabelL;
    public ProfileSelectFavoriteProfileLabelView View { get; } = view;
    public int[] SelectedProfileLabelNoList { get; } = selectedProfileLabelNoList;
}
