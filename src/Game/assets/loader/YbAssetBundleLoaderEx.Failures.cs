using System.Reactive;
using System.Reactive.Linq;
using message;
using Network.WebSocket;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    private const int ASSETBUNDLE_ERROR_ETC = 0;
    private const int ASSETBUNDLE_ERROR_ENGINEWEBREQUEST = 1;
    private const int ASSETBUNDLE_ERROR_IO = 2;
    private const int ASSETBUNDLE_ERROR_INVALID_HASH = 3;
    private const float SecondsBeforeRetry = 3;
    private (string Name, int Code) m_loggedFailure;
    private (int Frame, int Code, string Url) m_reportedFailure;

    /// <summary>What players tell the support. Failed requests have two digits, the second one is their own code.</summary>
    public static int GenerateErrorCode(Exception? e) => e switch
    {
        EngineWebRequestException request => ASSETBUNDLE_ERROR_ENGINEWEBREQUEST * 10 + request.ErrorCode,
        IOException => ASSETBUNDLE_ERROR_IO,
        AssetBundleInvalidHashException => ASSETBUNDLE_ERROR_INVALID_HASH,
        _ => ASSETBUNDLE_ERROR_ETC,
    };

    /// <summary>Decides after a failure: a value means to try again, an error to give up.</summary>
    /// <param name="name">what could not be loaded</param>
    public IObservable<Unit> HandleExceptionAsObservable(Exception e, string name)
    {
        if (e is AssetBundleNotFoundException) return Observable.Throw<Unit>(e);
        if (e is OperationCanceledException) return Observable.Return(Unit.Default);
        if (m_isEarly) IsApplicationReady = false;
        if (!IsApplicationReady) return TrySoon();
        LogOnce(e, name);
        if (IsForceUseCache) return Observable.Throw<Unit>(e);
        if (!CommonDialogManager.IsValid) return TrySoon();
        return CommonDialogManager.Instance.ShowAndWaitAssetBundleErrorDialogAsObservable(e, name)
            .Select(static wantsRetry => (bool?)wantsRetry)
            .DefaultIfEmpty(null)
            .SelectMany(wantsRetry =>
            {
                if (wantsRetry is null) return TrySoon();       // the dialog went with its scene
                SendOnce(Report(e));
                if (wantsRetry is false) return Observable.Throw<Unit>(e);
                SetDirty(false);
                return Streams.Timer(SecondsBeforeRetry, Streams.RealTime);
            });
    }

    /// <summary>Without a dialog the same failure may come in every frame.</summary>
    private void LogOnce(Exception e, string name)
    {
        (string, int) failure = (name, GenerateErrorCode(e));
        if (failure == m_loggedFailure) return;
        m_loggedFailure = failure;
        Log.Warning($"\"{name}\" cannot be loaded: {e.Message}");
    }

    /// <summary>
    /// All loads that waited for the dialog come here together. Scores of equal reports would keep the channel busy for a minute.
    /// </summary>
    private void SendOnce(ReqRecordResourceStatus report)
    {
        (int, int, string) failure = (Time.FrameCount, report.errorCodeNumber, report.url);
        if (failure == m_reportedFailure) return;
        m_reportedFailure = failure;
        ObservableSocket.Request(report).Subscribe(static _ => { }, static _ => { });
    }

    private IObservable<Unit> TrySoon()
    {
        isDirty = true;
        return Streams.NextFrame();
    }

    /// <summary>Which content the server has, for people. What went wrong takes its place.</summary>
    public IObservable<string> GetRevisionAsObservable() => GetRevision("svn-revision.txt");

    public IObservable<string> GetMasterRevisionAsObservable() => GetRevision("svn-master-revision.txt");

    private IObservable<string> GetRevision(string file) =>
        Observable.Defer(() => ObservableEngineWebRequest.GetText(YbStringHelper.CombineUri(ServerBaseUriForPlatform, file), true))
            .Catch(static (Exception e) => Observable.Return(e.Message)).Select(static text => text.Trim());

    private static ReqRecordResourceStatus Report(Exception e)
    {
        var report = new ReqRecordResourceStatus { errorCodeNumber = GenerateErrorCode(e) };
        if (e is not EngineWebRequestException request) return report;
        report.isHttpError = request.IsHttpError;
        report.isNetworkError = request.IsNetworkError;
        report.httpResponseCode = request.HttpResponseCode;
        (report.errorMessage, report.url) = (request.ErrorMessage ?? "", request.Url);
        return report;
    }
}
