using System.Collections.Concurrent;
using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Engine;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;
using Vandrix;

namespace Servers.Http;

/// <summary>
/// Lets programs reach services by HTTP and WebSocket. Kestrel without a host around it, which starts in a moment.
/// </summary>
public sealed class HttpServer : IHttpApplication<HttpContext>, IDisposable
{
    /// <summary>
    /// Kestrel copies what it gets at once, keeps it until the client has read it, and gives who reads nothing a second for 240 bytes of it.
    /// </summary>
    private const int PieceSize = 32 << 10;

    private const int MostHead = 16 << 10, MostBody = 2 << 20, MostUnread = 64 << 10, MostConnections = 1000, MostOfOne = 400,
        UsualPort = 80;
    private static readonly TimeSpan s_longestHead = TimeSpan.FromSeconds(10), s_longestBody = TimeSpan.FromSeconds(10),
        s_idle = TimeSpan.FromSeconds(20);

    private readonly KestrelServer _kestrel;
    private readonly bool _isForOthers;
    private readonly ConcurrentDictionary<IPAddress, int> _connections = [];
    private readonly HeldMemory _memory = new();
    private readonly TaskCompletionSource<(IHttpService Web, ISocketService? Sockets)> _services =
        new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Takes the port. Clients wait until <see cref="Start"/>.</summary>
    /// <param name="port">0 for any that is free</param>
    /// <param name="address">of this machine; none: only programs on this machine reach it</param>
    /// <exception cref="SocketException">the port is taken, or the address is not this machine's</exception>
    public HttpServer(int port = 0, IPAddress? address = null)
    {
        _isForOthers = address is not null;
        var options = new KestrelServerOptions { AddServerHeader = false };
        options.Limits.MaxRequestHeadersTotalSize = MostHead;
        options.Limits.RequestHeadersTimeout = s_longestHead;
        options.Limits.KeepAliveTimeout = s_idle;               // also until the first request
        options.Limits.MaxRequestBodySize = MostBody;
        options.Limits.MaxRequestBufferSize = MostUnread;
        options.Limits.MaxConcurrentConnections = MostConnections;
        options.Limits.MaxConcurrentUpgradedConnections = MostConnections;
        ListenOptions? listening = null;
        options.Listen(address ?? IPAddress.Loopback, port, chosen =>
        {
            listening = chosen;
            chosen.Use(LeaveRoomForOthers);
        });

        var transport = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        _kestrel = new KestrelServer(Options.Create(options), transport, NullLoggerFactory.Instance);
        try { Task.Run(() => _kestrel.StartAsync(this, CancellationToken.None)).GetAwaiter().GetResult(); }
        catch (IOException) { throw new SocketException((int)SocketError.AddressAlreadyInUse); }
        Port = listening!.IPEndPoint!.Port;
    }

    public int Port { get; }

    /// <summary>Without a slash at the end.</summary>
    public string Address => $"http://{IPAddress.Loopback}:{Port}";

    /// <param name="sockets">gets the clients that ask for a WebSocket</param>
    public void Start(IHttpService service, ISocketService? sockets = null) => _services.SetResult((service, sockets));

    /// <summary>Breaks all connections off.</summary>
    public void Dispose()
    {
        _services.TrySetCanceled();
        Task.Run(_kestrel.Dispose).GetAwaiter().GetResult();
    }

    HttpContext IHttpApplication<HttpContext>.CreateContext(IFeatureCollection contextFeatures) => new DefaultHttpContext(contextFeatures);

    async Task IHttpApplication<HttpContext>.ProcessRequestAsync(HttpContext context)
    {
        (IHttpService web, ISocketService? sockets) = await _services.Task;
        string path = HttpCall.PathOf(context.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget);
        try { await (context.Request.Headers.Upgrade.Count > 0 ? Upgrade(context, path, sockets) : Answer(context, path, web)); }
        catch (Exception e) when (e is not (IOException or WebSocketException or OperationCanceledException))
        {
            Log.Exception(e);                           // no fault of the client's
            throw;                                      // Kestrel answers it
        }
    }

    void IHttpApplication<HttpContext>.DisposeContext(HttpContext context, Exception? exception) { }

    /// <summary>One machine cannot take all places.</summary>
    private ConnectionDelegate LeaveRoomForOthers(ConnectionDelegate next) => async connection =>
    {
        IPAddress origin = (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;
        try
        {
            if (_connections.AddOrUpdate(origin, 1, static (_, open) => open + 1) <= MostOfOne) await next(connection);
            else connection.Abort();
        }
        finally
        {
            if (_connections.AddOrUpdate(origin, 0, static (_, open) => open - 1) == 0)
                _connections.TryRemove(KeyValuePair.Create(origin, 0));
        }
    };

    private async Task Answer(HttpContext context, string path, IHttpService web)
    {
        using var held = new HeldMemory.Share(_memory, OriginOf(context));
        bool isHead = HttpMethods.IsHead(context.Request.Method);
        HttpAnswer? answer = await ReadBody(context, held) is { } body
            ? web.Answer(new HttpCall(isHead ? HttpMethods.Get : context.Request.Method, path, body, ReachedAt(context), _isForOthers ? OriginOf(context) : null))
            : null;
        if (answer is null || !held.TryAdd(answer.Held))
        {
            context.Abort();
            return;
        }
        using Stream content = answer.Open();
        context.Response.StatusCode = answer.Code;
        context.Response.ContentLength = content.Length;
        if (!isHead) await content.CopyToAsync(context.Response.Body, PieceSize);
    }

    /// <summary>It takes memory as it comes, whatever length it announces.</summary>
    /// <returns>none when too much is held for this client's address</returns>
    private static async Task<byte[]?> ReadBody(HttpContext context, HeldMemory.Share held)
    {
        using var body = new MemoryStream();
        using var patience = new CancellationTokenSource(s_longestBody);
        using CancellationTokenRegistration end = patience.Token.Register(context.Abort);
        while (true)
        {
            ReadResult piece = await context.Request.BodyReader.ReadAsync();
            if (!held.TryAdd((int)piece.Buffer.Length)) return null;
            foreach (ReadOnlyMemory<byte> page in piece.Buffer) body.Write(page.Span);
            context.Request.BodyReader.AdvanceTo(piece.Buffer.End);
            if (piece.IsCompleted) return body.ToArray();
        }
    }

    private static IPAddress OriginOf(HttpContext context) => context.Connection.RemoteIpAddress ?? IPAddress.None;

    /// <summary>A client says where it believes to be: by name, in numbers, or at a port that a router has turned into ours.</summary>
    private static ServerAddresses? ReachedAt(HttpContext context)
    {
        HostString said = context.Request.Host;
        return said.HasValue ? ServerAddresses.Read($"{said.Host}:{said.Port ?? UsualPort}") : null;
    }

    private async Task Upgrade(HttpContext context, string path, ISocketService? sockets)
    {
        using var held = new HeldMemory.Share(_memory, OriginOf(context));
        var peer = new WebSocketPeer(ReachedAt(context), _isForOthers ? OriginOf(context) : null, held);
        if (WebSocketPeer.RefusalOf(context) is { } refusal) context.Response.StatusCode = refusal;
        else if (sockets?.Accept(path, peer) is { } session) await peer.Run(context, session);
        else context.Response.StatusCode = StatusCodes.Status404NotFound;
    }
}
