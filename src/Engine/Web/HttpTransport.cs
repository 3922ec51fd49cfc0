/*
 * Carries each web request over one shared HttpClient, on a pool thread. Send starts Transfer,
 * which builds the message, awaits the headers and then reads the body piece by piece, reporting
 * progress until it hands the bytes to request.Answer. Failures of the caught kinds end in
 * request.Fail with a text from Describe, whereas a cancelled request hears neither.
 */
namespace Engine;

/// <summary>Real connections, which are kept for the next requests.</summary>
internal sealed class HttpTransport : IWebTransport
{
    private const int PieceSize = 64 * 1024;

    /// <summary>What an answer may claim to hold before it has come: the rest grows with it.</summary>
    private const long MostReserved = 64L << 20;

    // Made at the first use. Addresses of hosts change: no connection is kept for good.
    private static readonly Lazy<HttpClient> s_client = new(static () => new HttpClient(new SocketsHttpHandler
    {
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        UseCookies = false,
        Proxy = new MachineProxy(),
    })
    {
        Timeout = System.Threading.Timeout.InfiniteTimeSpan,
    });

    public void Send(WebRequest request)
    {
        // Taken before the task starts, so the wait already counts when Send returns; the finally
        // block ends it after Answer or Fail.
        IDisposable? mark = MainThread.AwaitServer();
        _ = Task.Run(async () =>
        {
            try { await Transfer(request).ConfigureAwait(false); }
            catch (OperationCanceledException) { }      // nobody waits
            catch (Exception e) when (e is HttpRequestException or IOException or UriFormatException or FormatException) { request.Fail(Describe(e)); }
            finally { mark?.Dispose(); }
        });
    }

    private static async Task Transfer(WebRequest request)
    {
        using var message = new HttpRequestMessage(new HttpMethod(request.Method), request.Url);
        if (request.Body is { } body) message.Content = new ByteArrayContent(body);
        // Message headers refuse content headers such as Content-Type. Those go to the content,
        // and a request without a body gets an empty one to hold them.
        foreach ((string name, string value) in request.Headers)
            if (!message.Headers.TryAddWithoutValidation(name, value))
                (message.Content ??= new ByteArrayContent([])).Headers.TryAddWithoutValidation(name, value);
        using HttpResponseMessage answer =
            await s_client.Value.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, request.Aborted).ConfigureAwait(false);
        long total = answer.Content.Headers.ContentLength ?? 0;
        // A claimed 200 MB reserves 64 MB at most; without a claim the buffer starts at zero and
        // grows.
        var received = new MemoryStream((int)Math.Min(total, Math.Min(MostReserved, request.LargestAnswer)));
        var piece = new byte[PieceSize];
        using Stream source = await answer.Content.ReadAsStreamAsync(request.Aborted).ConfigureAwait(false);
        // Stops after the piece that passes LargestAnswer, so Answer can get up to one piece more
        // than that.
        for (int n; (n = await source.ReadAsync(piece, request.Aborted).ConfigureAwait(false)) > 0;)
        {
            received.Write(piece, 0, n);
            request.Report(received.Length, total);
            if (received.Length > request.LargestAnswer) break;
        }
        // GetBuffer spares a copy when the bytes fill the buffer exactly; otherwise it would hand
        // over the unused tail too.
        request.Answer((int)answer.StatusCode, received.Length == received.Capacity ? received.GetBuffer() : received.ToArray());
    }

    private static string Describe(Exception e)
    {
        HttpRequestError? error = (e as HttpRequestException)?.HttpRequestError ?? (e as HttpIOException)?.HttpRequestError;
        return error switch
        {
            HttpRequestError.NameResolutionError => $"{WebRequest.UnknownHost}: {e.Message}",
            HttpRequestError.ConnectionError => $"Cannot connect to destination host: {e.Message}",
            HttpRequestError.ResponseEnded => $"{WebRequest.NoData}: {e.Message}",
            _ => e is IOException ? $"{WebRequest.NoData}: {e.Message}" : e.Message,
        };
    }
}
