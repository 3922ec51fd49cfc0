using System.Reactive;
using System.Reactive.Linq;
using Network.WebSocket;
using Protocol;
using structure;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    private const string AssetBundleCRCCacheFilename = "crc_cache.bin";

    /// <summary>The version of each bundle that was last fetched whole; none before the file has been read.</summary>
    private Dictionary<string, uint>? assetCRCDicionary;

    /// <summary>What is in the file, so that a change of scene writes only news.</summary>
    private byte[]? m_writtenCRCCache;

    /// <summary>Where older programs kept it.</summary>
    public string CRCCachePath => Path.Combine(Application.DataFolder, AssetBundleCRCCacheFilename);

    /// <summary>Among the bundles, so that it goes with them.</summary>
    public string NewCRCCachePath => Path.Combine(BundleCache.Folder, AssetBundleCRCCacheFilename);

    public void WriteCRCCache() =>
        WriteCRCCache(File.Exists(NewCRCCachePath) || !File.Exists(CRCCachePath) ? NewCRCCachePath : CRCCachePath);

    /// <summary>Moves the file to its new place, without the bundles that have gone.</summary>
    public IObservable<Unit> ReplaceAssetBundleCRCCacheFileAsObservable() => Observable.Defer(() =>
    {
        string[] known = assetCRCDicionary is null ? [] : [.. assetCRCDicionary.Keys];
        ObservableSocket.Connecting.Value = true;
        return Streams.OnPool(static () => BundleCache.Names).Select(kept =>
        {
            assetCRCDicionary ??= new(StringComparer.Ordinal);
            foreach (string name in known)              // others have come meanwhile
                if (!kept.Contains(name)) assetCRCDicionary.Remove(name);
            WriteCRCCache(NewCRCCachePath);
            File.Delete(CRCCachePath);
            return Unit.Default;
        }).Finally(static () => ObservableSocket.Connecting.Value = false);
    });

    private IObservable<Unit> TryToLoadCRCCacheAsObservable() => Observable.Defer(() =>
    {
        if (assetCRCDicionary is not null) return Observable.Return(Unit.Default);
        string path = File.Exists(NewCRCCachePath) ? NewCRCCachePath : CRCCachePath;
        IObservable<byte[]> file = File.Exists(path)
            ? ObservableEngineWebRequest.GetBytes(YbStringHelper.PathToAbsoluteUriString(path), false)
            : Observable.Return(Array.Empty<byte>());
        return file.Select(bytes =>
        {
            assetCRCDicionary = ReadCRCCache(bytes);
            return Unit.Default;
        });
    });

    /// <summary>Of a damaged file as much as can be read.</summary>
    private static Dictionary<string, uint> ReadCRCCache(byte[] bytes)
    {
        var storage = new AssetBundleCRCCacheStorage();
        var reader = new WireReader(bytes);
        try { storage.Read(ref reader); }
        catch (WireException e) { Log.Warning($"The list of fetched bundles is damaged: {e.Message}"); }
        var versions = new Dictionary<string, uint>(StringComparer.Ordinal);
        foreach (AssetBundleCRCCache item in storage.items) versions.TryAdd(item.Name, item.CRC);
        return versions;
    }

    private void WriteCRCCache(string path)
    {
        if (assetCRCDicionary is null) return;
        var storage = new AssetBundleCRCCacheStorage();
        foreach ((string name, uint crc) in assetCRCDicionary) storage.items.Add(new AssetBundleCRCCache { Name = name, CRC = crc });
        byte[] bytes = VdxSerializer.Encode(storage);
        if (m_writtenCRCCache is not null && bytes.AsSpan().SequenceEqual(m_writtenCRCCache) && File.Exists(path)) return;
        try
        {
            SafeFile.Write(path, bytes);
            m_writtenCRCCache = bytes;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Exception(e); }
    }
}
