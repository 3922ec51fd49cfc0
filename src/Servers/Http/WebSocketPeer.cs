using System.Buffers;
using System.Diagnostics;
using System.Net;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Vandrix;

namespace Servers.Http;

/// <summary>Carries the messages of a connection that has become a WebSocket.</summary>
internal sealed class WebSocketPeer(ServerAddresses? reachedAt, IPAddress? origin, HeldMemory.Share held) : ISocketPeer
{
    private const int LongestMessage = 1 << 20, MostUnsent = 256, PieceSize = 4096, LargestKept = 64 << 10, KeyLength = 24;
    private const string HandshakeSuffix = "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";       // RFC 6455

    /// <summary>How long a client may keep a place before it says a word that its channel understands.</summary>
    private static readonly TimeSpan s_firstWord = TimeSpan.FromSeconds(10);

    /// <summary>How often the other machine is asked whether it is there, and how long it may take to answer.</summary>
    private static readonly TimeSpan s_sign = TimeSpan.FromSeconds(20), s_look = TimeSpan.FromSeconds(2);

    private readonly Channel<byte[]> _unsent = Channel.CreateBounded<byte[]>(MostUnsent);
    private readonly TaskCompletionSource _clogged = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public ServerAddresses? ReachedAt => reachedAt;
    public IPAddress? Origin => origin;

    /// <summary>A client that has stopped reading loses its connection.</summary>
    public void Send(byte[] bytes)
    {
        if (!held.TryAdd(bytes.Length) || !_unsent.Writer.TryWrite(bytes)) _clogged.TrySetResult();
    }

    /// <summary>The status with which a wish for a WebSocket is refused; none for a sound one.</summary>
    public static int? RefusalOf(HttpContext context)
    {
        IHeaderDictionary headers = context.Request.Headers;
        bool isHandshake = HttpMethods.IsGet(context.Request.Method)
            && HttpProtocol.IsHttp11(context.Request.Protocol)
            && context.Features.GetRequiredFeature<IHttpUpgradeFeature>().IsUpgradableRequest
            && "websocket".Equals(headers.Upgrade, StringComparison.OrdinalIgnoreCase)
            && headers.SecWebSocketVersion == "13"
            && headers.SecWebSocketKey.ToString().Length == KeyLength;
        if (!isHandshake) return StatusCodes.Status400BadRequest;

        // Only browsers tell an origin, and any page that the player visits could try this port.
        return headers.Origin.Count > 0 ? StatusCodes.Status403Forbidden : null;
    }

    /// <summary>Agrees to the client's wish for a WebSocket and carries messages until either side has gone.</summary>
    public async Task Run(HttpContext context, ISocketSession session)
    {
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        try
        {
            context.Response.Headers.Upgrade = "websocket";
            context.Response.Headers.SecWebSocketAccept = AcceptanceOf(context.Request.Headers.SecWebSocketKey!);
            Stream stream = await context.Features.GetRequiredFeature<IHttpUpgradeFeature>().UpgradeAsync();
            var signs = new WebSocketCreationOptions { IsServer = true, KeepAliveInterval = s_sign, KeepAliveTimeout = s_sign };
            using WebSocket socket = WebSocket.CreateFromStream(stream, signs);
            stop.CancelAfter(s_firstWord);
            Task receiving = Receive(socket, session, stop);
            Task sending = SendAll(socket, stop.Token);
            Task vanishing = AwaitSilence(socket, stop.Token);
            await Task.WhenAny(receiving, sending, vanishing, _clogged.Task);
            await stop.CancelAsync();
            await Task.WhenAll(receiving, sending, vanishing);
        }
        finally { session.Closed(); }
    }

#pragma warning disable CA5350      // the handshake prescribes this hash, and it protects nothing
    private static string AcceptanceOf(string key) =>
        Convert.ToBase64String(SHA1.HashData(Encoding.Latin1.GetBytes(key + HandshakeSuffix)));
#pragma warning restore CA5350

    private async Task Receive(WebSocket socket, ISocketSession session, CancellationTokenSource stop)
    {
        bool hasSpoken = false;
        long opened = Stopwatch.GetTimestamp();
        var bytes = new ArrayBufferWriter<byte>(PieceSize);
        while (true)
        {
            ValueWebSocketReceiveResult piece;
            held.Remove(bytes.WrittenCount);
            if (bytes.Capacity > LargestKept) bytes = new ArrayBufferWriter<byte>(PieceSize);
            bytes.ResetWrittenCount();
            do
            {
                piece = await socket.ReceiveAsync(bytes.GetMemory(PieceSize), stop.Token);
                if (bytes.WrittenCount > LongestMessage) continue;          // the rest of what is too long is written over
                if (!held.TryAdd(piece.Count)) return;
                bytes.Advance(piece.Count);
            }
            while (!piece.EndOfMessage);
            if (piece.MessageType == WebSocketMessageType.Close) break;
            if (!hasSpoken) stop.CancelAfter(Timeout.InfiniteTimeSpan);         // on a busy machine the answer takes its time
            hasSpoken |= session.Receive(bytes.WrittenCount <= LongestMessage ? bytes.WrittenSpan.ToArray() : []);
            if (!hasSpoken) stop.CancelAfter(TimeSpan.FromTicks(Math.Max(0, (s_firstWord - Stopwatch.GetElapsedTime(opened)).Ticks)));
        }
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, stop.Token);
    }

    /// <summary>A machine that has lost its network says no farewell. Only the socket's state tells that it has not answered.</summary>
    private static async Task AwaitSilence(WebSocket socket, CancellationToken stop)
    {
        while (socket.State != WebSocketState.Aborted) await Task.Delay(s_look, stop);
    }

    private async Task SendAll(WebSocket socket, CancellationToken stop)
    {
        await foreach (byte[] bytes in _unsent.Reader.ReadAllAsync(stop))
        {
            await socket.SendAsync(bytes, WebSocketMessageType.Binary, endOfMessage: true, stop);
            held.Remove(bytes.Length);
        }
    }
}
