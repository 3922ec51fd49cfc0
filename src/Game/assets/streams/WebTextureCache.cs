using System.Reactive.Linq;
using System.Text;
using Main.CacheData;

namespace Vandrix;

/// <summary>Pictures from the web, kept in memory while the game runs and as files for some days.</summary>
public sealed class WebTextureCache : Singleton<WebTextureCache>
{
    private const string BANNER_FOLDER_NAME = "banner";
    private const string BANNER_EXTENSION = ".banner";
    private const float PauseBetweenTries = 2;
    private readonly Dictionary<string, Texture> m_dictUrlToCache = new(StringComparer.Ordinal);

    /// <summary>Many rows of a list may show one picture.</summary>
    private readonly Dictionary<string, IObservable<Texture?>> m_loading = new(StringComparer.Ordinal);
    private readonly Lock m_files = new();

    /// <summary>Files can be kept. After the first failure none are for the rest of the run.</summary>
    private volatile bool m_isAvailableCache;

    /// <summary>Gives the picture once; none for an empty address.</summary>
    /// <param name="aForceReload">it is fetched again although it is here</param>
    public IObservable<Texture?> LoadTextureAsObservable(string? aUrl, bool aForceReload) => Observable.Defer(() =>
    {
        if (string.IsNullOrEmpty(aUrl)) return Observable.Return<Texture?>(null);
        if (aForceReload) return Fetch(aUrl);
        if (m_dictUrlToCache.TryGetValue(aUrl, out Texture? known)) return Observable.Return<Texture?>(known);
        if (m_loading.TryGetValue(aUrl, out IObservable<Texture?>? running)) return running;
        return m_loading[aUrl] = Load(aUrl)
            .Do(static _ => { }, _ => m_loading.Remove(aUrl), () => m_loading.Remove(aUrl))
            .PublishLast()
            .RefCount();
    });

    /// <summary>The same for a picture that something waits for: after a failure it is fetched again, with a pause in between.</summary>
    public IObservable<Texture> LoadUntilThere(string url) => LoadTextureAsObservable(url, aForceReload: false)
        .Catch(Observable.Return<Texture?>(null))
        .SelectMany(picture => picture != null
            ? Observable.Return(picture)
            : Streams.Timer(PauseBetweenTries).SelectMany(_ => LoadUntilThere(url)));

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

    // PERF: files and pictures are read on other threads. A banner would take most of a frame.
    private IObservable<Texture?> Load(string url)
    {
        string path = _getLocalFilePath(url);
        return Streams.OnPool(() => _loadLocalCache(url, path))
            .SelectMany(kept => kept != null ? Observable.Return<Texture?>(m_dictUrlToCache[url] = kept!) : Fetch(url));
    }

    private IObservable<Texture?> Fetch(string url)
    {
        string path = _getLocalFilePath(url);
        return ObservableEngineWebRequest.GetCachedBytes(url)
            .SelectMany(bytes => Streams.OnPool(() =>
            {
                WithFiles(() => File.WriteAllBytes(path, bytes));
                return Decode(url, bytes);
            }))
            .Select(loaded => m_dictUrlToCache[url] = loaded != null
                ? loaded!
                : throw new ResourceException($"LoadTextureAsObservable error LoadImage URL = {url}"));
    }

    private Texture2D? _loadLocalCache(string url, string path)
    {
        byte[]? bytes = null;
        WithFiles(() => bytes = File.Exists(path) ? File.ReadAllBytes(path) : null);
        return bytes is null ? null : Decode(url, bytes);
    }

    private void RemoveBanners(Predicate<string> isOver) => WithFiles(() =>
    {
        foreach (string path in Directory.GetFiles(_getLocalCacheDirectory()))
            if (isOver(path)) _removeBanner(path);
    });

    private static void _removeBanner(string path)
    {
        if (Path.GetExtension(path) == BANNER_EXTENSION) File.Delete(path);
    }

    /// <summary>One thread at a time: a file that another one has open would count as a failure.</summary>
    private void WithFiles(Action action)
    {
        if (!m_isAvailableCache) return;
        try
        {
            lock (m_files) action();
        }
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
