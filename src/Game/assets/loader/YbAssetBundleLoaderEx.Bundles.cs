using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    /// <summary>How often all bundles were put to sleep: who needed them before has no claim on them any more.</summary>
    private int m_sleeps;

    /// <summary>Assets and scenes that are being read out of open bundles.</summary>
    private int m_reads;

    /// <summary>Bundles that were put to sleep meanwhile. They stay open until all has been read, or it would lack what they hold.</summary>
    private readonly List<AssetBundle> m_dozing = [];

    /// <summary>The bundle and those that it names as needed, not those that they need.</summary>
    private List<AssetBundleWrapper> GetRelatedAssetBundleWrappers(AssetBundleWrapper wrapper) =>
        [wrapper, .. wrapper.Metadata.Dependencies.Select(name => assetBundleDataDictionary![name])];

    /// <returns>for <see cref="DecreaseReferenceCount"/></returns>
    private int IncreaseReferenceCount(List<AssetBundleWrapper>? wrappers)
    {
        foreach (AssetBundleWrapper wrapper in wrappers ?? []) wrapper.ReferenceCount++;
        return m_sleeps;
    }

    /// <summary>Bundles that nobody needs any more go to sleep.</summary>
    private void DecreaseReferenceCount(List<AssetBundleWrapper>? wrappers, int since)
    {
        if (since != m_sleeps) return;
        foreach (AssetBundleWrapper wrapper in wrappers ?? [])
            if (--wrapper.ReferenceCount <= 0) wrapper.ToSleep();
    }

    /// <summary>Reads out of a bundle while it and all that it needs are in memory.</summary>
    private IObservable<T> LoadAssetBundleWithDependencies<T>(
        AssetBundleWrapper sourceAssetBundleWrapper, Func<AssetBundle, IObservable<T>> read) => Observable.Defer(() =>
    {
        List<AssetBundleWrapper> related = GetRelatedAssetBundleWrappers(sourceAssetBundleWrapper);
        int since = IncreaseReferenceCount(related);
        return Streams.WhenAll(related.Select(LoadAssetBundleInternal))
            .SelectMany(_ => Read(sourceAssetBundleWrapper, read))
            .AtEnd(() => DecreaseReferenceCount(related, since));
    });

    private IObservable<T> Read<T>(AssetBundleWrapper wrapper, Func<AssetBundle, IObservable<T>> read) => Observable.Defer(() =>
    {
        // Somebody else who waited for it has put it to sleep again.
        if (wrapper.AssetBundle == null) throw new OperationCanceledException($"The bundle \"{wrapper.Metadata.Name}\" is asleep.");
        m_reads++;
        return Observable.Defer(() => read(wrapper.AssetBundle!)).AtEnd(() =>
        {
            if (--m_reads > 0) return;
            foreach (AssetBundle dozing in m_dozing) dozing.Close(withObjects: false);
            m_dozing.Clear();
        });
    });

    /// <summary>
    /// Gets the bundle into memory and tells the bytes as they come. All who ask meanwhile share one load; it ends when the last of them
    /// leaves.
    /// </summary>
    private IObservable<long> LoadAssetBundleInternal(AssetBundleWrapper wrapper) => Observable.Create<long>(observer =>
    {
        Signal<long>? subject = wrapper.LoadingSubject;
        if (subject is null && wrapper.AssetBundle != null)
        {
            observer.OnCompleted();
            return Disposable.Empty;
        }
        bool isFirst = subject is null;
        subject ??= wrapper.LoadingSubject = new Signal<long>();
        IDisposable listening = subject.Subscribe(observer);
        if (isFirst) StartLoading(wrapper, subject);
        return Disposable.Create(() =>
        {
            listening.Dispose();
            if (wrapper.LoadingSubject != subject || subject.HasObservers) return;
            (wrapper.IsLoading, wrapper.LoadingSubject) = (false, null);
            wrapper.LoadingSubscription?.Dispose();
        });
    });

    private void StartLoading(AssetBundleWrapper wrapper, Signal<long> subject)
    {
        structure.AssetBundleMetadata metadata = wrapper.Metadata;
        long reported = 0;
        var subscription = new SingleAssignmentDisposable();
        (wrapper.IsLoading, wrapper.LoadingSubscription) = (true, subscription);
        // Without a server another version than the listed one is better than none.
        bool isListed = !IsForceUseCache;
        subscription.Disposable = ObservableEngineWebRequest
            .GetAssetBundle(
                YbStringHelper.CombineUri(ServerBaseUriForPlatform, metadata.Name),
                0,
                isListed && !metadata.UseOtherVersionAsset ? metadata.CRC : 0,
                true,
                Report,
                metadata.Name)
            .SelectMany(
                bundle => enabledEncryption && metadata.IsEncrypted ? DecryptAssetBundle(bundle, metadata.Name) : Observable.Return(bundle))
            .Subscribe(bundle => wrapper.AssetBundle = bundle, e =>
            {
                (wrapper.IsLoading, wrapper.LoadingSubject) = (false, null);
                subject.OnError(e);
            }, () =>
            {
                (wrapper.IsLoading, wrapper.LoadingSubject) = (false, null);
                if (isListed) assetCRCDicionary?[metadata.Name] = metadata.CRC;
                Report(1);
                subject.OnCompleted();
            });

        void Report(float progress)
        {
            long reached = progress >= 1 ? metadata.Size : (long)(metadata.Size * progress), more = reached - reported;
            if (more <= 0) return;                      // a second attempt begins anew
            reported = reached;
            subject.OnNext(more);
        }
    }

    /// <summary>Takes the real bundle out of one that holds nothing but its encrypted bytes.</summary>
    private static IObservable<AssetBundle> DecryptAssetBundle(AssetBundle container, string name) =>
        container.LoadAllAssetsAsObservable<TextAsset>().SelectMany(texts =>
        {
            byte[] bytes = texts[0].Bytes;
            container.Close(withObjects: true);
            return Streams.OnPool(() => AesIVIncludedCrpytography.Decrypt(SharedSettings.Current.AssetKey, bytes));
        })
            .SelectMany(CreateAssetBundleFromBytesAsObservable)
            .Do(static _ => { }, _ => BundleCache.Remove(name, 0))
            .Finally(() => container.Close(withObjects: true));

    private static IObservable<AssetBundle> CreateAssetBundleFromBytesAsObservable(byte[] bytes) =>
        Observable.Create<AssetBundle>(observer =>
        {
            bool isWanted = true;
            AsyncStep<AssetBundle?> opening = AssetBundle.Open(bytes);
            opening.Completed += () =>
            {
                AssetBundle? bundle = opening.Result;
                if (bundle == null) observer.OnError(new InvalidDataException("The decrypted bytes are no bundle."));
                else if (!isWanted) bundle!.Close(withObjects: true);
                else
                {
                    observer.OnNext(bundle!);
                    observer.OnCompleted();
                }
            };
            return () => isWanted = false;
        });
}
