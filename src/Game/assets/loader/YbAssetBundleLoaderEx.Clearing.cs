using System.Text.RegularExpressions;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    /// <summary>Assets by the name that they were asked for; their bundles may sleep.</summary>
    private readonly Dictionary<string, EngineObject> singleAssetMemoryCache = new(StringComparer.Ordinal);

    private readonly Dictionary<string, EngineObject[]> packageAssetMemoryCache = new(StringComparer.Ordinal);

    public void ClearMemoryCache()
    {
        singleAssetMemoryCache.Clear();
        packageAssetMemoryCache.Clear();
    }

    /// <param name="pattern">a regular expression; what it finds anywhere in a name goes</param>
    public void ClearMemoryCacheByPattern(string pattern)
    {
        var expression = new Regex(pattern);
        Clear(singleAssetMemoryCache, expression);
        Clear(packageAssetMemoryCache, expression);
    }

    /// <summary>Everything that was fetched goes. The next load begins from nothing.</summary>
    /// <returns>whether it has gone</returns>
    public bool ClearAssetCache()
    {
        try
        {
            bool isCleared = BundleCache.Clear();
            assetCRCDicionary = null;
            ClearAssetBundleDatas();
            (assetBundleDataDictionary, assetItemDictionary) = (null, null);
            foreach (string path in (string[])[CRCCachePath, NewCRCCachePath, MasterDataCachePath, ManifestCRCCachePath])
                if (File.Exists(path)) File.Delete(path);
            return isCleared;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e);
            return false;
        }
        finally { isDirty = true; }
    }

    private static void Clear<T>(Dictionary<string, T> cache, Regex expression)
    {
        foreach (string name in cache.Keys.Where(name => expression.IsMatch(name)).ToArray()) cache.Remove(name);
    }
}
