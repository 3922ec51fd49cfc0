/*
 * Downloads an asset bundle and repeats the attempt within limits when it fails in transfer or
 * yields no bundle. Each subscription gets a BundleAttempts with its own counters; Attempt sends a
 * request, and its completion leads to End, which delivers the bundle, reports an error or calls
 * Attempt again. A refusal by the server is final at once. The SerialDisposable holds the current
 * request and disposes the one before when a new one takes its place.
 */
using System.Reactive.Disposables;
using System.Reactive.Linq;
using static Vandrix.EngineWebRequestException;

namespace Vandrix;

public static partial class ObservableEngineWebRequest
{
    /// <summary>
    /// Counted for each cause separately, before the checksum override comes into play.
    /// </summary>
    private const int MostRetries = 3;

    /// <summary>That of no bundle: the cache lets go of what it holds under the name.</summary>
    private const uint OverridingCrc = 1;

    /// <summary>Fetches a bundle through the engine's cache, and tries again what may pass.</summary>
    /// <param name="crc">of the whole file; 0 takes any</param>
    /// <param name="progressHandler">gets 0 to 1 in each frame, and at the end</param>
    /// <param name="name">what the cache knows the bundle by: the last element of its address, unless something else is given</param>
    public static IObservable<AssetBundle> GetAssetBundle(
        string uri, uint version, uint crc, bool addTimeStamp, Action<float>? progressHandler = null, string? name = null)
    {
        // Taken from the address before any time stamp is added, so the cache finds the same name
        // each time: "a/b/units" gives "units", and an address without a slash is used whole.
        string known = name ?? uri[(uri.LastIndexOf('/') + 1)..];
        return Observable.Create<AssetBundle>(observer =>
            new BundleAttempts(
                wanted => Uncached(new BundleRequest(Stamped(uri, addTimeStamp), known, version, wanted)),
                crc,
                progressHandler,
                observer).Start());
    }

    private sealed class BundleAttempts(
        Func<uint, BundleRequest> create, uint crc, Action<float>? progressHandler, IObserver<AssetBundle> observer) : IDisposable
    {
        private readonly SerialDisposable _request = new();
        private IDisposable _frames = Disposable.Empty;
        private int retryCountForCRCChanged, retryCountForReceivedNoData, retryCountForNullAssetBundle, countForForceCrcOverride;

        public BundleAttempts Start()
        {
            if (progressHandler is not null) _frames = Streams.EveryFrame.Subscribe(_ => Report());
            Attempt();
            return this;
        }

        /// <summary>
        /// Observable.Create calls this on unsubscribing and also after the final signal, which is
        /// what stops the frame reports.
        /// </summary>
        public void Dispose()
        {
            _frames.Dispose();
            _request.Dispose();
        }

        private void Attempt()
        {
            // The count is 1 only after the first step of the override; at 2 the caller's checksum
            // is back, so the file is fetched anew and checked as asked.
            BundleRequest request = create(countForForceCrcOverride == 1 ? OverridingCrc : crc);
            _request.Disposable = request;
            // Handler and holder are set before Send, so that a request which completes at once is
            // not missed.
            request.Completed += () => End(request);
            request.Send();
        }

        /// <returns>whether the receiver has taken it</returns>
        private bool Report()
        {
            // There is no request before the first attempt or after disposal.
            if (_request.Disposable is not BundleRequest request) return false;
            try
            {
                progressHandler?.Invoke(request.Progress);
                return true;
            }
            catch (Exception e)
            {
                // An exception of the progress handler ends the stream as its error; the false
                // result keeps End from delivering a bundle after it.
                observer.OnError(e);
                return false;
            }
        }

        private void End(BundleRequest request)
        {
            if (request.IsHttpError)
                observer.OnError(new EngineWebRequestException(request, ServerError(request), CreateErrorCode(request)));
            else if (request.IsNetworkError)
            {
                if (IsWorthARetry(request)) Attempt();
                else observer.OnError(new EngineWebRequestException(request, CreateErrorMessage(request), CreateErrorCode(request)));
            }
            else if (Report())
            {
                AssetBundle? bundle = request.TakeBundle();
                if (bundle != null)
                {
                    observer.OnNext(bundle!);
                    observer.OnCompleted();
                }
                else if (retryCountForNullAssetBundle++ < MostRetries || ++countForForceCrcOverride <= 2) Attempt();
                else observer.OnError(
                    new EngineWebRequestException(
                        request, CreateErrorMessage(request, "AssetBundle is null."), ENGINE_WEB_REQUEST_ERROR_NULL_ASSETBUNDLE));
            }
        }

        /// <summary>
        /// The &amp;&amp; leaves a counter alone unless its cause applies, and the || touches the
        /// override only when the ordinary retries are used up. A request that fails with NoData
        /// each time is sent six times: once, three retries, once with OverridingCrc and once with
        /// the caller's checksum. Any other network error gets only the last two, three sendings in
        /// all.
        /// </summary>
        private bool IsWorthARetry(BundleRequest request) =>
            (FailedBecause(request, WebRequest.CannotWrite) && retryCountForCRCChanged++ < MostRetries)
            || (FailedBecause(request, WebRequest.NoData) && retryCountForReceivedNoData++ < MostRetries)
            || ++countForForceCrcOverride <= 2;
    }
}
