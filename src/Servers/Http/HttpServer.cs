using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using Engine;

namespace Servers.Http;

/// <summary>Lets programs on this machine reach services by HTTP and WebSocket. It starts in a moment.</summary>
public sealed class HttpServer : IDisposable
{
    private const int MostHead = 16 * 1024, MostBody = 16 << 20;
    private readonly TcpListener _listener;
    private readonly CancellationTokenSource _end = new();

    /// <summary>Takes the port. Clients wait until <see cref="Start"/>.</summary>
    /// <param name="port">0 for any that is free</param>
    /// <exception cref="SocketException">the port is taken</exception>
    public HttpServer(int port = 0)
    {
        _listener = new TcpListener(IPAddress.Loopback, port);
        _listener.Start();
        Port = ((IPEndPoint)_listener.LocalEndpoint).Port;
    }

    public int Port { get; }

    /// <summary>Without a slash at the end.</summary>
    public string Address => $"http://{IPAddress.Loopback}:{Port}";

    /// <param name="sockets">gets the clients that ask for a WebSocket</param>
    public void Start(IHttpService service, ISocketService? sockets = null) => _ = Task.Run(() => Listen(service, sockets));

    /// <summary>Breaks all connections off.</summary>
    public void Dispose()
    {
        _end.Cancel();
        _listener.Dispose();
    }

    private async Task Listen(IHttpService service, ISocketService? sockets)
    {
        try
        {
            while (true)
            {
                TcpClient client = await _listener.AcceptTcpClientAsync(_end.Token).ConfigureAwait(false);
                _ = Task.Run(() => Serve(client, service, sockets));
            }
        }
        catch (Exception e) when (e is OperationCanceledException or SocketException or InvalidOperationException) { }
    }

    private async Task Serve(TcpClient client, IHttpService service, ISocketService? sockets)
    {
        using (client)
        {
            try
            {
                client.NoDelay = true;
                await Converse(client.GetStream(), service, sockets).ConfigureAwait(false);
            }
            catch (Exception e) when (e is IOException or SocketException or WebSocketException or OperationCanceledException or ObjectDisposedException) { }      // the client has gone, or we go
            catch (Exception e) { Log.Exception(e); }
        }
    }

    /// <summary>One request after the other, until the client leaves.</summary>
    private async Task Converse(NetworkStream stream, IHttpService service, ISocketService? sockets)
    {
        var head = new byte[MostHead];
        int filled = 0;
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
                await Send(stream, HttpAnswer.BadRequest).ConfigureAwait(false);
                return;
            }
            string path = HttpCall.PathOf(target);
            if (Header(lines, "Sec-WebSocket-Key:") is { } key)
            {
                await Upgrade(stream, path, key, sockets).ConfigureAwait(false);
                return;
            }
            var body = new byte[length];
            int there = Math.Min(length, filled - start);
            head.AsSpan(start, there).CopyTo(body);
            await stream.ReadExactlyAsync(body.AsMemory(there), _end.Token).ConfigureAwait(false);
            filled -= start + there;
            head.AsSpan(start + there, filled).CopyTo(head);
            await Send(stream, Answer(service, new HttpCall(method, path, body))).ConfigureAwait(false);
        }
    }

    private Task Upgrade(NetworkStream stream, string path, string key, ISocketService? sockets)
    {
        var peer = new WebSocketPeer();
        return sockets?.Accept(path, peer) is { } session ? peer.Run(stream, key, session, _end.Token) : Send(stream, HttpAnswer.NotFound);
    }

    private static HttpAnswer Answer(IHttpService service, HttpCall call)
    {
        try { return service.Answer(call); }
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
        if (Header(lines, "Transfer-Encoding:") is not null) return -1;
        return int.TryParse(Header(lines, "Content-Length:") ?? "0", out int length) ? length : -1;
    }

    /// <param name="name">with its colon</param>
    private static string? Header(string[] lines, string name) =>
        Array.Find(lines, line => line.StartsWith(name, StringComparison.OrdinalIgnoreCase))?[name.Length..].Trim();
}
