namespace Game.Tests;

/// <summary>Servers in memory: files by their address without its query. What a test holds back comes when it says so.</summary>
internal sealed class TestWeb : IWebTransport
{
    private readonly List<WebRequest> _held = [];

    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>Answers before the files do: a status code or an error's text, in turn for each request of the address.</summary>
    public Dictionary<string, Queue<object>> Failures { get; } = [];

    /// <summary>Requests to these addresses wait.</summary>
    public Predicate<string> Holds { get; set; } = static _ => false;
    public List<WebRequest> Requests { get; } = [];
    public IEnumerable<string> Names => Requests.Select(static request => AddressOf(request)[(AddressOf(request).LastIndexOf('/') + 1)..]);

    public void Send(WebRequest request)
    {
        Requests.Add(request);
        if (Holds(AddressOf(request))) _held.Add(request);
        else Answer(request);
    }

    public WebRequest Held(string name) =>
        _held.First(request => AddressOf(request).EndsWith("/" + name, StringComparison.Ordinal)
            && !request.Aborted.IsCancellationRequested);

    public void Release()
    {
        Holds = static _ => false;
        _held.ForEach(Answer);
        _held.Clear();
    }

    private void Answer(WebRequest request)
    {
        string address = AddressOf(request);
        if (Failures.TryGetValue(address, out Queue<object>? failures) && failures.TryDequeue(out object? failure))
        {
            if (failure is int code) request.Answer(code, []);
            else request.Fail((string)failure);
        }
        else if (Files.TryGetValue(address, out byte[]? bytes)) request.Answer(200, bytes);
        else request.Answer(404, []);
    }

    private static string AddressOf(WebRequest request) => request.Url.Split('?')[0];
}
