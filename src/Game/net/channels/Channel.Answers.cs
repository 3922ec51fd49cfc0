using Main.CacheData;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network;

internal abstract partial class Channel<TPacket, TRpc>
{
    // The codes that the client makes itself are the same on all channels.
    protected const int ErrorConnecting = 91, ErrorTimeout = 92;
    private const int ErrorMultipleResponse = 93, ErrorRequestIdMismatching = 94, ErrorBadRequestId = 95;

    /// <summary>As the channel's header spells it.</summary>
    protected abstract string IdName { get; }

    /// <summary>Whether the scene has this channel's dialog.</summary>
    protected abstract bool CanShowDialog { get; }

    /// <param name="answer">the packet that brought the code; none for a code of the client's</param>
    protected abstract void ShowErrorDialog(string clientMsg, int code, TPacket? answer, ButtonMode buttonMode);

    /// <summary>An answer to anything but the request in flight means that both sides have lost count: all requests are given up.</summary>
    protected bool CheckRequestId(int id)
    {
        if (_current?.Id == id) return true;
        (string text, int code) = _current is null
            ? ($"multiple response.: sv={id}", ErrorMultipleResponse)
            : ($"{IdName} mismatching.: cl={_current.Id}, sv={id}", ErrorRequestIdMismatching);
        log.Debug("{0}", text);
        GiveUp("Bad Request Error!!!", text, code, null);
        return false;
    }

    /// <summary>The request in flight has succeeded.</summary>
    protected void Deliver(TRpc? answer)
    {
        if (!_responses.ContainsKey(_current!.Id))
        {
            log.Debug("{0} is bad.: requestId={1}", IdName, _current.Id);
            GiveUp("Bad Request Id Error!!!", $"{IdName} is bad", ErrorBadRequestId, null);
            return;
        }
        Finish(caller =>
        {
            caller.OnNext(answer ?? new TRpc());
            caller.OnCompleted();
        });
    }

    /// <summary>Keeps the request in flight, and all behind it, until the player has answered the dialog.</summary>
    protected void Hold(string clientMsg, int code, TPacket? answer, ButtonMode buttonMode)
    {
        _current!.IsHeld = true;
        _current.IsRefused = answer is not null;
        if (!Tell(clientMsg, code, answer, buttonMode)) CancelRetry();
    }

    /// <summary>Clears the queue and tells the player.</summary>
    protected void GiveUp(string error, string clientMsg, int code, TPacket? answer, ButtonMode buttonMode = ButtonMode.CLOSE)
    {
        _current?.IsRefused = answer is not null;
        ClearRequest(error);
        Tell(clientMsg, code, answer, buttonMode);
    }

    /// <summary>The ticket could not be renewed.</summary>
    protected void FailAuth(int code, TPacket answer)
    {
        log.Debug("auth is faild.");
        GiveUp("Auth Error!!!", "auth is faild", code, answer, ButtonMode.RETRY);
    }

    /// <summary>The server has ended the session.</summary>
    protected void LogOut(string clientMsg, int code, TPacket answer)
    {
        ObservableUserData.Clear();
        forceReloadMainScene = true;
        GiveUp("Auth Error!!!", clientMsg, code, answer);
    }

    /// <returns>false where there is no dialog, and so nobody to answer</returns>
    private bool Tell(string clientMsg, int code, TPacket? answer, ButtonMode buttonMode)
    {
        if (CanShowDialog) ShowErrorDialog(clientMsg, code, answer, buttonMode);
        else Log.Warning($"Network error {code}: {clientMsg}");
        return CanShowDialog;
    }
}
