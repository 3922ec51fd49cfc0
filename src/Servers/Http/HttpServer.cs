using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine;

namespace Servers.Http;

/// <summary>Lets programs on this machine reach a service by HTTP. It starts in a moment and takes a port that is free.</summary>
public sealed class HttpServer : IDisposable
{
    private const int MostHead = 16 * 1024, MostBody = 16 << 20;
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource _end = new();
    private readonly IHttpService _service;

    public HttpServer(IHttpService service)
    {
        _service = service;
        _listener.Start();
        Address = $"http://{_listener.LocalEndpoint}";
        _ = Task.Run(Listen);
    }

    /// <summary>Without a slash at the end.</summary>
    public string Address { get; }

    public void Dispose()
    {
        _end.Cancel();
        _listener.Dispose();
    }

    private async Task Listen()
    {
        try
        {
            while (true)
            {
                TcpClient client = await _listener.AcceptTcpClientAsync(_end.Token).ConfigureAwait(false);
                _ = Task.Run(() => Serve(client));
            }
        }
        catch (Exception e) when (e is OperationCanceledException or SocketException or ObjectDisposedException) { }
    }

    /// <summary>One request after the other, until the client leaves.</summary>
    private async Task Serve(TcpClient client)
    {
        using (client)
        {
            client.NoDelay = true;
            var head = new byte[MostHead];
            int filled = 0;
            try
            {
                using NetworkStream stream = client.GetStream();
                while (true)
                {
                    int end;
                    while ((end = head.AsSpan(0, filled).IndexOf("\r\n\r\n"u8)) < 0)
                    {
                        int count = filled < MostHead ? await stream.ReadAsync(head.AsMemory(filled), _end.Token).ConfigureAwait(false) : 0;
                        if (count == 0) return;
                        filled += count;
                    }
                    string[] lines = Encoding.Latin1.GetString(head, 0, end).Split("\r\n");
                    int start = end + 4, length = LengthOf(lines);
                    if (lines[0].Split(' ') is not [var method, var target, "HTTP/1.1"] || length is < 0 or > MostBody)
                    {
                        await Send(stream, new HttpAnswer(400, [])).ConfigureAwait(false);
                        return;
                    }
                    var body = new byte[length];
                    int there = Math.Min(length, filled - start);
                    head.AsSpan(start, there).CopyTo(body);
                    await stream.ReadExactlyAsync(body.AsMemory(there), _end.Token).ConfigureAwait(false);
                    filled -= start + there;
                    head.AsSpan(start + there, filled).CopyTo(head);
                    await Send(stream, Answer(new HttpCall(method, Uri.UnescapeDataString(target.Split('?')[0]), body))).ConfigureAwait(false);
                }
            }
            catch (Exception e) when (e is IOException or SocketException or OperationCanceledException) { }      // the client has gone, or we go
        }
    }

    private HttpAnswer Answer(HttpCall call)
    {
        try { return _service.Answer(call); }
        catch (Exception e)
        {
            Log.Exception(e);
            return new HttpAnswer(500, []);
        }
    }

    private async Task Send(NetworkStream stream, HttpAnswer answer)
    {
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {answer.Code} -\r\nContent-Length: {answer.Body.Length}\r\n\r\n"), _end.Token).ConfigureAwait(false);
        await stream.WriteAsync(answer.Body, _end.Token).ConfigureAwait(false);
    }

    /// <summary>Of the body; -1 for what this server does not understand.</summary>
    private static int LengthOf(string[] lines)
    {
        int length = 0;
        foreach (string line in lines.Skip(1))
        {
            if (line.StartsWith("Transfer-Encoding:", StringComparison.OrdinalIgnoreCase)) return -1;
            if (line.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase) && !int.TryParse(line.AsSpan(15), out length)) return -1;
        }
        return length;
    }
}
