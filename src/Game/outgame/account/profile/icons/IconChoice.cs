using Main.CacheData;

namespace Main.Account.Profile;

/// <summary>The icons that the player sees, in the table's order, and whether each can be chosen.</summary>
internal static class IconChoice
{
    public static IEnumerable<(KyMasterDataExItemIconRecord Icon, bool IsLocked)> All()
    {
        HashSet<int> owned = [.. ObservableUserData.Icon.List()];
        return KyMasterDataExItemIcon.Instance.GetRecordList()
            .Where(icon => owned.Contains(icon.id) || icon.hide != 1)
            .Select(icon => (icon, !owned.Contains(icon.id) && icon.init == 0));
    }
}
