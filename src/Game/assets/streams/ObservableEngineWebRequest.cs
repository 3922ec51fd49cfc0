/*
 * Turns web requests into streams and their failures into exceptions with a code. The public
 * methods only choose the request, how to read its result and how to word a refusal; Transfer does
 * the rest. Errors are sorted by CreateErrorCode, which the bundle downloads use as well, as they
 * do the helpers for caching headers, time stamps and error texts.
 */
using System.Reactive.Linq;
using static Vandrix.EngineWebRequestException;

namespace Vandrix;

/// <summary>
/// Plain transfers as streams: each subscription makes its own, gets the result once, or an <see cref="EngineWebRequestException"/>.
/// Unsubscribing ends the transfer in silence.
/// </summary>
public static partial class ObservableEngineWebRequest
{
    /// <summary>
    /// Applies to PutBytes alone; the other transfers keep the request's own setting.
    /// </summary>
    private const float PutTimeoutSecond = 10;

    /// <param name="addTimeStamp">so that no cache on the way answers</param>
    public static IObservable<string> GetText(string uri, bool addTimeStamp) =>
        Transfer(
            () => Uncached(new WebRequest(Stamped(uri, addTimeStamp))),
            static r => r.Text,
            static r => CreateErrorMessage(r, "Server Error"));

    public static IObservable<byte[]> GetBytes(string uri, bool addTimeStamp) =>
        Transfer(() => Uncached(new WebRequest(Stamped(uri, addTimeStamp))), static r => r.Data, ServerError);

    public static IObservable<byte[]> PutBytes(string uri, byte[] send) =>
        Transfer(() => Uncached(new WebRequest(uri, "PUT", send) { Timeout = PutTimeoutSecond }), static r => r.Data, ServerError);

    /// <summary>Whatever keeps copies on the way may answer.</summary>
    internal static IObservable<byte[]> GetCachedBytes(string uri) => Transfer(() => new WebRequest(uri), static r => r.Data, ServerError);

    /// <summary>
    /// A network error is looked at first and sorted by the start of its text. Without one, a
    /// refusal gives SERVER_ERROR, and a request that did not fail gives ETC, as does a network
    /// error of unknown wording.
    /// </summary>
    public static int CreateErrorCode(WebRequest request)
    {
        if (!request.IsNetworkError) return request.IsHttpError ? ENGINE_WEB_REQUEST_ERROR_SERVER_ERROR : ENGINE_WEB_REQUEST_ERROR_ETC;
        return FailedBecause(request, WebRequest.CannotWrite) ? ENGINE_WEB_REQUEST_ERROR_UNABLE_TO_WRITE_DATA
            : FailedBecause(request, WebRequest.NoData) ? ENGINE_WEB_REQUEST_ERROR_RECEIVED_NO_DATA
            : FailedBecause(request, WebRequest.UnknownHost) ? ENGINE_WEB_REQUEST_ERROR_CANNOT_RESOLVE_HOST
            : ENGINE_WEB_REQUEST_ERROR_ETC;
    }

    public static string CreateErrorMessage(WebRequest request) => CreateErrorMessage(request, request.Error ?? "");
    /// <summary>
    /// "Server Error" with code 503 becomes "Server Error, Url:..., Response Code:503".
    /// </summary>
    public static string CreateErrorMessage(WebRequest request, string message) =>
        $"{message}, Url:{request.Url}, Response Code:{request.ResponseCode}";

    public static void DisableHttpCaching(WebRequest request)
    {
        request.SetHeader("Cache-Control", "max-age=0, no-cache, no-store, must-revalidate");
        request.SetHeader("Pragma", "no-cache");
        request.SetHeader("Expires", "0");
    }

    private static IObservable<T> Transfer<T>(
        Func<WebRequest> create, Func<WebRequest, T> read, Func<WebRequest, string> describeRefusal) => Observable.Create<T>(observer =>
    {
        // Made inside the subscription, so that subscribing again after an error sends a new
        // request with a fresh time stamp.
        WebRequest request = create();
        request.Completed += () =>
        {
            if (request.IsNetworkError || request.IsHttpError)
            {
                observer.OnError(
                    new EngineWebRequestException(
                        request,
                        request.IsNetworkError ? CreateErrorMessage(request) : describeRefusal(request),
                        CreateErrorCode(request)));
                return;
            }
            // The result is read before completion is signalled, because the end of the stream
            // disposes the request.
            observer.OnNext(read(request));
            observer.OnCompleted();
        };
        request.Send();
        // The request is itself the subscription's disposable, so unsubscribing disposes it.
        return request;
    });

    /// <summary>
    /// Generic so that a BundleRequest comes back as one and not as a plain WebRequest.
    /// </summary>
    private static T Uncached<T>(T request) where T : WebRequest
    {
        DisableHttpCaching(request);
        return request;
    }

    private static string Stamped(string uri, bool addTimeStamp) => addTimeStamp ? YbStringHelper.AddTimeStampToSuffix(uri) : uri;
    private static string ServerError(WebRequest request) => $"Server error ({request.ResponseCode})";
    /// <summary>
    /// Compares only the beginning, so details after the reason do no harm; a request without an
    /// error text matches nothing.
    /// </summary>
    private static bool FailedBecause(WebRequest request, string reason) =>
        request.Error?.StartsWith(reason, StringComparison.Ordinal) == true;
}
