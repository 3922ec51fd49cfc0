using System.Reactive.Disposables;
using System.Reactive.Linq;
using Protocol;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.Http;

/// <summary>A channel on which each request is one PUT.</summary>
internal abstract class HttpChannel<TPacket, TRpc> : Channel<TPacket, TRpc> where TPacket : Record, new() where TRpc : Envelope, new()
{
    private const string Path = "/vandrix";

    /// <summary>The transfer that runs, or the renewal of the ticket.</summary>
    protected SerialDisposable Running { get; } = new();

    protected static int UserId => Main.CacheData.ObservableUserData.User?.userId ?? 0;
    protected override bool GivesIdsBack => false;
    protected override string IdName => "requestId";
    protected override bool CanShowDialog => ObservableHttpUI.IsValid;

    /// <summary>Asked for each send, so that a new host counts at once.</summary>
    protected abstract (string Host, int Port) Server { get; }

    protected abstract (int Id, Enum Result, TRpc? Rpc) Unpack(TPacket packet);

    /// <summary>The request in flight has been answered with another code than success.</summary>
    protected virtual void Refuse(Queued request, TPacket answer, Enum result) =>
        Hold($"{result}", Convert.ToInt32(result), answer, ButtonMode.CLOSE_RETRY);

    protected override void Send(Queued request)
    {
        if (EncodeCurrent() is not { } body) return;
        string url = GetUrl();
        IObservable<TPacket> put = ObservableEngineWebRequest.PutBytes(url, body)
            .Select(answer => Decode(answer) ?? throw new ChannelException("The answer cannot be read."));
        Running.Disposable = Twice(put).Subscribe(Receive, error =>
        {
            Connecting.Value = false;
            Hold($"{error.Message}\n  {url}", ErrorConnecting, null, ButtonMode.CLOSE_RETRY);
        });
    }

    protected override void Forget()
    {
        base.Forget();
        Running.Disposable = null;
    }

    /// <summary>
    /// Servers on this machine have no certificate, and what goes to them does not leave it. Nor have the game's own ones on a friend's: there
    /// all that is said is encrypted by itself, as on the socket.
    /// </summary>
    private string GetUrl()
    {
        string place = $"://{InUrl(Server.Host)}:{Server.Port}{Path}";
        bool isPlain = ChosenServers.Addresses?.Host == Server.Host
            || (Uri.TryCreate("http" + place, UriKind.Absolute, out Uri? plain) && plain.IsLoopback);
        return (isPlain ? "http" : "https") + place;
    }

    private void Receive(TPacket packet)
    {
        (int id, Enum result, TRpc? rpc) = Unpack(packet);
        int code = Convert.ToInt32(result);
        if (id == 0 && code != 0) GiveUp("Unknown Error!!!", $"{result}", code, null);
        else if (!CheckRequestId(id)) return;
        else if (code == 0) Deliver(rpc);
        else Refuse(_current!, packet, result);
    }
}
