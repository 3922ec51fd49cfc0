namespace Engine;

/// <summary>Where the names of assets are looked up: open bundles, the latest first, then what ships with the program.</summary>
internal static class AssetStores
{
    // Replaced whole at each change: loads walk it on other threads.
    private static volatile AssetStore[] s_all = [];

    public static AssetStore[] All
    {
        get
        {
            _ = Resources.Stores;
            return s_all;
        }
    }

    public static void AddFirst(AssetStore store) => s_all = [store, .. s_all];
    public static void AddLast(AssetStore store) => s_all = [.. s_all, store];
    public static void Remove(AssetStore store) => s_all = [.. s_all.Where(s => s != store)];

    /// <summary>The loads that were under way have gone with their world: who asks again begins anew.</summary>
    public static void ForgetPending() => Array.ForEach(s_all, static store => store.ForgetPending());
}
