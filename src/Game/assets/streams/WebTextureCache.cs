using System.Reactive.Linq;
using System.Text;
using Main.CacheData;

namespace Vandrix;

/// <summary>Pictures from the web, kept in memory while the game runs and as files for some days.</summary>
public sealed class WebTextureCache : Singleton<WebTextureCache>
{
    private const string BANNER_FOLDER_NAME = "banner";
    private const string BANNER_EXTENSION = ".banner";
    private readonly Dictionary<string, Texture> m_dictUrlToCache = new(StringComparer.Ordinal);

    /// <summary>Files can be kept. After the first failure none are for the rest of the run.</summary>
    private bool m_isAvailableCache;

    /// <summary>Gives the picture once; none for an empty address.</summary>
    /// <param name="aForceReload">it is fetched again although it is here</param>
    public IObservable<Texture?> LoadTextureAsObservable(string? aUrl, bool aForceReload) => Observable.Defer(() =>
    {
        if (string.IsNullOrEmpty(aUrl)) return Observable.Return<Texture?>(null);
        if (!aForceReload)
        {
            if (m_dictUrlToCache.TryGetValue(aUrl, out Texture? known)) return Observable.Return<Texture?>(known);
            Texture? kept = _loadLocalCache(aUrl);
            if (kept != null) return Observable.Return<Texture?>(m_dictUrlToCache[aUrl] = kept!);
        }
        return ObservableEngineWebRequest.GetCachedBytes(aUrl).Select(bytes =>
        {
            _saveLocalCache(aUrl, bytes);
            Texture2D? loaded = Decode(aUrl, bytes);
            return m_dictUrlToCache[aUrl] = loaded != null
                ? loaded!
                : throw new ResourceException($"LoadTextureAsObservable error LoadImage URL = {aUrl}");
        });
    });

    /// <summary>Deletes the files that have been here too long.</summary>
    public void ClearOldCache()
    {
        if (!m_isAvailableCache) return;
        ObservableMasterData.Load<KyMasterDataAll>().WhileAlive(this).Subscribe(_ =>
        {
            if (KyMasterDataAll.GetById("HOME_BANNER_CACHE_LIFETIME") is not { } row) return;
            DateTime oldest = DateTime.UtcNow.AddHours(-row.param1);
            RemoveBanners(path => File.GetLastWriteTimeUtc(path) <= oldest);
        }, _ => m_isAvailableCache = false);
    }

    public void ClearAllCache()
    {
        if (!m_isAvailableCache) return;
        m_dictUrlToCache.Clear();
        Scenes.UnloadUnusedAssets();
        RemoveBanners(static _ => true);
    }

    protected override void StartStep()
    {
        _createCacheFolder();
        ClearOldCache();
    }

    private void _createCacheFolder()
    {
        m_isAvailableCache = true;
        WithFiles(() => Directory.CreateDirectory(_getLocalCacheDirectory()));
    }

    private static string _getLocalCacheDirectory() => Path.Combine(Application.TemporaryFolder, BANNER_FOLDER_NAME);

    /// <summary>Each address has a file of its own, whatever it holds.</summary>
    private static string _getLocalFilePath(string url) =>
        Path.Combine(_getLocalCacheDirectory(), Encoding.UTF8.GetBytes(url).GetSHA1Hash() + BANNER_EXTENSION);

    private Texture? _loadLocalCache(string url)
    {
        Texture? texture = null;
        string path = _getLocalFilePath(url);
        WithFiles(() => texture = File.Exists(path) ? Decode(url, File.ReadAllBytes(path)) : null);
        return texture;
    }

    private void _saveLocalCache(string url, byte[] bytes) => WithFiles(() => File.WriteAllBytes(_getLocalFilePath(url), bytes));

    private void RemoveBanners(Predicate<string> isOver) => WithFiles(() =>
    {
        foreach (string path in Directory.GetFiles(_getLocalCacheDirectory()))
            if (isOver(path)) _removeBanner(path);
    });

    private static void _removeBanner(string path)
    {
        if (Path.GetExtension(path) == BANNER_EXTENSION) File.Delete(path);
    }

    private void WithFiles(Action action)
    {
        if (!m_isAvailableCache) return;
        try { action(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Pictures from the web are not kept any more: {e.Message}");
            m_isAvailableCache = false;
        }
    }

    private static Texture2D? Decode(string url, byte[] bytes)
    {
        var texture = new Texture2D(2, 2) { Name = url };
        return texture.LoadImage(bytes) ? texture : null;
    }
}
