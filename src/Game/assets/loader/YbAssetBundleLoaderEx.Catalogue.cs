using System.IO.Compression;
using System.Reactive;
using System.Reactive.Linq;
using Protocol;
using structure;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    private const string AssetBundleMetadataFilename = "metadata.cbin";
    private const char EncryptionMark = '@';

    /// <summary>Every bundle by its name; none before the list has been read.</summary>
    private Dictionary<string, AssetBundleWrapper>? assetBundleDataDictionary;

    /// <summary>Every asset by the name that the game uses.</summary>
    private Dictionary<string, AssetItem>? assetItemDictionary;

    /// <summary>The list is encrypted, and so are the bundles that it says it of.</summary>
    private bool enabledEncryption;

    private sealed record Catalogue(Dictionary<string, AssetBundleWrapper> Bundles, Dictionary<string, AssetItem> Items, bool IsEncrypted);

    public string MasterDataCachePath => Path.Combine(Application.DataFolder, AssetBundleMetadataFilename);

    /// <summary>Of all that the server has, as far as that is known.</summary>
    public IEnumerable<string> AssetNames => assetItemDictionary is null ? [] : assetItemDictionary.Keys;

    /// <summary>None for a name that the server does not know.</summary>
    public AssetItem? GetAssetItem(string searchName) => assetItemDictionary?.GetValueOrDefault(searchName);

    /// <summary>Every bundle goes to sleep; loads that run are started again by whoever needs them.</summary>
    public void ClearAssetBundleDatas()
    {
        m_sleeps++;
        if (assetBundleDataDictionary is null) return;
        foreach (AssetBundleWrapper wrapper in assetBundleDataDictionary.Values)
        {
            if (m_reads > 0 && wrapper.AssetBundle != null)
            {
                m_dozing.Add(wrapper.AssetBundle!);
                wrapper.AssetBundle = null;
            }
            wrapper.ToSleep();
        }
    }

    /// <summary>Reads the list of bundles. After an error the one before stays.</summary>
    public void ParseMetadata(byte[] bytes) => Install(ReadCatalogue(bytes, enabledEncryption));

    /// <summary>Uses the list that is on this machine, unless one is in memory already.</summary>
    private IObservable<Unit> ParseMetadataAsObservable(string manifest) => Observable.Defer(() =>
    {
        if (assetBundleDataDictionary is not null) return Observable.Return(Unit.Default);
        return ObservableEngineWebRequest.GetBytes(YbStringHelper.PathToAbsoluteUriString(MasterDataCachePath), false)
            .SelectMany(bytes => CheckMetadata(bytes, manifest))
            .Select(catalogue =>
            {
                Install(catalogue);
                return Unit.Default;
            });
    }).Do(_ => MetadataHash = manifest, _ => isRefreshMetadata = true);

    /// <summary>The good files on this machine stay until the new ones are known to be good.</summary>
    private IObservable<Unit> DownloadMetadataAsObservable(string manifest) =>
        ObservableEngineWebRequest.GetBytes(YbStringHelper.CombineUri(ServerBaseUriForPlatform, AssetBundleMetadataFilename), true)
            .SelectMany(bytes => CheckMetadata(bytes, manifest).Select(catalogue =>
            {
                SafeFile.Write(MasterDataCachePath, bytes);
                Install(catalogue);
                WriteManifestCRCToCache(manifest);
                MetadataHash = manifest;
                return Unit.Default;
            })).Do(static _ => { }, _ => isRefreshMetadata = true);

    private static IObservable<Catalogue> CheckMetadata(byte[] bytes, string manifest) =>
        Streams.OnPool(() => ReadChecked(bytes, manifest));

    private static Catalogue ReadChecked(byte[] bytes, string manifest)
    {
        bool isEncrypted = manifest.StartsWith(EncryptionMark);
        string hash = isEncrypted ? manifest[1..] : manifest;
        if (hash.Length > 0 && bytes.GetSHA1Hash() != hash)
            throw new AssetBundleInvalidHashException("SHA1 Hash is not valid for assetbundle metadata.");
        return ReadCatalogue(bytes, isEncrypted);
    }

    private void Install(Catalogue catalogue) =>
        (assetBundleDataDictionary, assetItemDictionary, enabledEncryption) = (catalogue.Bundles, catalogue.Items, catalogue.IsEncrypted);

    private static Catalogue ReadCatalogue(byte[] bytes, bool isEncrypted)
    {
        if (isEncrypted) bytes = AesIVIncludedCrpytography.Decrypt(SharedSettings.Current.AssetKey, bytes);
        using var inflated = new MemoryStream();
        using (var packed = new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress)) packed.CopyTo(inflated);
        var catalogue = new Catalogue(new(StringComparer.Ordinal), new(StringComparer.Ordinal), isEncrypted);
        ReadOnlySpan<byte> whole = inflated.GetBuffer().AsSpan(0, (int)inflated.Length);
        foreach (AssetBundleMetadata metadata in VdxSerializer.Decode<AssetBundleMetadataStorage>(whole).items)
        {
            var wrapper = new AssetBundleWrapper(metadata);
            foreach (string path in metadata.Assets)
            {
                RegisterAssetBundleBySearchName(catalogue, GetResourcesCompatibleAssetName(path), path, wrapper);
                if (path.EndsWith(AssetBundle.SceneExtension, StringComparison.Ordinal))
                    RegisterAssetBundleBySearchName(catalogue, Path.GetFileNameWithoutExtension(path), path, wrapper);
            }
            catalogue.Bundles.Add(metadata.Name, wrapper);
        }
        return catalogue;
    }

    /// <summary>Without the extension, and without the folders that all assets share.</summary>
    private static string GetResourcesCompatibleAssetName(string path)
    {
        string name = YbStringHelper.RemoveExtensionFromPath(path);
        string? prefix = Array.Find(PrefixesForAssetBundleNameSearch, p => name.StartsWith(p, StringComparison.Ordinal));
        return prefix is null ? name : name[prefix.Length..];
    }

    /// <summary>Of two assets of one name the first counts.</summary>
    private static void RegisterAssetBundleBySearchName(
        Catalogue catalogue, string searchName, string assetName, AssetBundleWrapper assetBundleData) =>
        catalogue.Items.TryAdd(searchName, new AssetItem(assetName, assetBundleData));
}
