namespace Engine;

/// <summary>One transfer from or to a server, or out of a local file. The main thread looks at it frame by frame.</summary>
public class WebRequest : IDisposable
{
    // How errors begin that callers tell apart.
    public const string CannotWrite = "Unable to write data", NoData = "Received no data in response",
        UnknownHost = "Cannot resolve destination host";
    public const string TooLarge = "The answer is too large";

    /// <summary>In seconds. An answer of which nothing comes for three such whiles will not come at all.</summary>
    private const float While = 10;
    private const int MostSilentWhiles = 3;

    private readonly Dictionary<string, string> _headers = new(StringComparer.OrdinalIgnoreCase);
    private readonly CancellationTokenSource _abort = new();
    private IDisposable? _timer;
    private float _progress;
    private int _isAnswered, _reports;

    /// <param name="url">beginning with "http://", "https://" or "file:///"</param>
    public WebRequest(string url, string method = "GET", byte[]? body = null) => (Url, Method, Body) = (url, method, body);

    /// <summary>The way to the servers. Tests join them in memory.</summary>
    public static IWebTransport Transport { get; set; } = new HttpTransport();

    public string Url { get; }
    public string Method { get; }
    public byte[]? Body { get; }
    public IReadOnlyDictionary<string, string> Headers => _headers;

    /// <summary>In seconds; 0 waits as long as something comes.</summary>
    public float Timeout { get; set; }

    /// <summary>In bytes; a longer answer is an error, and is not read to its end.</summary>
    public long LargestAnswer { get; init; } = long.MaxValue;

    /// <summary>The answer is there, or will never come. One that was disposed of before is never done.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Raised on the main thread when it is done.</summary>
    public event Action? Completed;

    /// <summary>There is no answer of use; <see cref="Error"/> says why.</summary>
    public bool IsNetworkError { get; private set; }

    /// <summary>The server has refused.</summary>
    public bool IsHttpError => !IsNetworkError && ResponseCode >= 400;
    public string? Error { get; private set; }

    /// <summary>0 without an answer.</summary>
    public long ResponseCode { get; private set; }

    /// <summary>How much of the answer is there, 0 to 1.</summary>
    public float Progress => Volatile.Read(ref _progress);
    public byte[] Data { get; private set; } = [];

    /// <summary>The answer as UTF-8, without a byte-order mark.</summary>
    public string Text => new TextAsset(Data).Text;

    /// <summary>Tells the transport that nobody waits any more.</summary>
    public CancellationToken Aborted => _abort.Token;

    private protected bool IsDisposed { get; private set; }

    public void SetHeader(string name, string value) => _headers[name] = value;

    public void Send()
    {
        if (Timeout > 0) _timer = Reactive.Streams.OutsideTime.Schedule(Timeout, () => Fail("Request timeout"));
        else Listen(_reports, 0);
        Start();
    }

    /// <summary>Also ends a transfer that still runs.</summary>
    public virtual void Dispose()
    {
        IsDisposed = true;
        _timer?.Dispose();
        _abort.Cancel();
        GC.SuppressFinalize(this);
    }

    /// <summary>For transports, as the two that follow: on any thread.</summary>
    /// <param name="total">0 while it is not known</param>
    public void Report(long received, long total)
    {
        Interlocked.Increment(ref _reports);
        Volatile.Write(ref _progress, total <= 0 ? 0 : Math.Min(1, (float)received / total));
    }

    public void Answer(int code, byte[] body) => EndTransfer(() =>
    {
        if (body.Length > LargestAnswer)
        {
            EndWithError(TooLarge);
            return;
        }
        (ResponseCode, Data) = (code, body);
        if (code >= 400)
        {
            Error = $"HTTP/1.1 {code}";
            End();
            return;
        }
        Volatile.Write(ref _progress, 1);
        Receive(body);
    });

    public void Fail(string error) => EndTransfer(() =>
    {
        _abort.Cancel();
        EndWithError(error);
    });

    /// <param name="heard">how many reports there were a while ago</param>
    private void Listen(int heard, int silentWhiles) => _timer = Reactive.Streams.OutsideTime.Schedule(While, () =>
    {
        int reports = Volatile.Read(ref _reports);
        if (reports != heard) Listen(reports, 0);
        else if (silentWhiles + 1 < MostSilentWhiles) Listen(reports, silentWhiles + 1);
        else Fail($"{NoData} for {MostSilentWhiles * While} seconds");
    });

    private protected virtual void Start()
    {
        if (Url.StartsWith("file:///", StringComparison.Ordinal))
            MainThread.RunOnPool(() => File.ReadAllBytes(new Uri(Url).LocalPath), bytes => Answer(200, bytes), e => Fail(e.Message));
        else if (Url.StartsWith("http://", StringComparison.Ordinal) || Url.StartsWith("https://", StringComparison.Ordinal))
            Transport.Send(this);
        else Fail($"Malformed URL \"{Url}\"");
    }

    /// <summary>What is to be done with a good answer before the request is over.</summary>
    private protected virtual void Receive(byte[] body) => End();

    private protected void EndWithError(string error)
    {
        (IsNetworkError, Error) = (true, error);
        End();
    }

    private protected void End()
    {
        _timer?.Dispose();
        if (IsDisposed) return;
        IsDone = true;
        Completed?.Invoke();
    }

    /// <summary>The first end counts: an answer may come while the time runs out.</summary>
    private void EndTransfer(Action onMainThread)
    {
        if (Interlocked.Exchange(ref _isAnswered, 1) == 0) MainThread.Post(() => { if (!IsDisposed) onMainThread(); });
    }
}
