/*
 * Copies what a failed request knew at the moment of construction, so that a handler can still
 * read it after the request has been disposed. All constructors go through SetErrorData; they
 * differ only in what they hand to the base class.
 */
namespace Vandrix;

/// <summary>A transfer has failed; tells what the request knew about it.</summary>
public sealed class EngineWebRequestException : Exception
{
    public const int ENGINE_WEB_REQUEST_ERROR_ETC = 0;
    /// <summary>
    /// Set by BundleAttempts itself and not by CreateErrorCode: the transfer went well, so both
    /// error flags are false.
    /// </summary>
    public const int ENGINE_WEB_REQUEST_ERROR_NULL_ASSETBUNDLE = 1;
    public const int ENGINE_WEB_REQUEST_ERROR_UNABLE_TO_WRITE_DATA = 2;
    public const int ENGINE_WEB_REQUEST_ERROR_RECEIVED_NO_DATA = 3;
    public const int ENGINE_WEB_REQUEST_ERROR_SERVER_ERROR = 4;
    public const int ENGINE_WEB_REQUEST_ERROR_CANNOT_RESOLVE_HOST = 5;

    public EngineWebRequestException(WebRequest request, int errorCode) => SetErrorData(request, errorCode);
    public EngineWebRequestException(WebRequest request, string message, int errorCode) : base(message) => SetErrorData(request, errorCode);
    public EngineWebRequestException(WebRequest request, string message, Exception innerException, int errorCode)
        : base(message, innerException) => SetErrorData(request, errorCode);

    /// <summary>The server has refused.</summary>
    public bool IsHttpError { get; private set; }

    /// <summary>There was no answer of use.</summary>
    public bool IsNetworkError { get; private set; }
    /// <summary>
    /// The request's own text, null if it had none; Message holds what the thrower composed from
    /// it.
    /// </summary>
    public string? ErrorMessage { get; private set; }
    public long HttpResponseCode { get; private set; }

    /// <summary>As it was sent.</summary>
    public string Url { get; private set; } = "";

    /// <summary>One of the constants.</summary>
    public int ErrorCode { get; private set; }

    private void SetErrorData(WebRequest request, int errorCode)
    {
        (IsHttpError, IsNetworkError) = (request.IsHttpError, request.IsNetworkError);
        (ErrorMessage, HttpResponseCode, Url) = (request.Error, request.ResponseCode, request.Url);
        ErrorCode = errorCode;
    }
}
