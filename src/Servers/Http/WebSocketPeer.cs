using System.Buffers;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;

namespace Servers.Http;

/// <summary>Carries the messages of a connection that has become a WebSocket.</summary>
internal sealed class WebSocketPeer : ISocketPeer
{
    private const int LongestMessage = 1 << 20, MostUnsent = 256, PieceSize = 4096;
    private const string HandshakeSuffix = "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";       // RFC 6455

    private readonly Channel<byte[]> _unsent = Channel.CreateBounded<byte[]>(MostUnsent);
    private readonly TaskCompletionSource _clogged = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>A client that has stopped reading loses its connection.</summary>
    public void Send(byte[] bytes)
    {
        if (!_unsent.Writer.TryWrite(bytes)) _clogged.TrySetResult();
    }

    /// <summary>Agrees to the client's wish for a WebSocket and carries messages until either side has gone.</summary>
    /// <param name="key">as the client has sent it</param>
    public async Task Run(Stream stream, string key, ISocketSession session, CancellationToken end)
    {
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(end);
        try
        {
            await stream.WriteAsync(Handshake(key), end).ConfigureAwait(false);
            using WebSocket socket = WebSocket.CreateFromStream(stream, new WebSocketCreationOptions { IsServer = true });
            Task receiving = Receive(socket, session, stop.Token), sending = SendAll(socket, stop.Token);
            await Task.WhenAny(receiving, sending, _clogged.Task).ConfigureAwait(false);
            await stop.CancelAsync().ConfigureAwait(false);
            await Task.WhenAll(receiving, sending).ConfigureAwait(false);
        }
        finally { session.Closed(); }
    }

#pragma warning disable CA5350      // the handshake prescribes this hash, and it protects nothing
    private static byte[] Handshake(string key) => Encoding.ASCII.GetBytes("HTTP/1.1 101 -\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
        + $"Sec-WebSocket-Accept: {Convert.ToBase64String(SHA1.HashData(Encoding.Latin1.GetBytes(key + HandshakeSuffix)))}\r\n\r\n");
#pragma warning restore CA5350

    private static async Task Receive(WebSocket socket, ISocketSession session, CancellationToken stop)
    {
        var bytes = new ArrayBufferWriter<byte>(PieceSize);
        while (true)
        {
            ValueWebSocketReceiveResult piece;
            bytes.ResetWrittenCount();
            do
            {
                piece = await socket.ReceiveAsync(bytes.GetMemory(PieceSize), stop).ConfigureAwait(false);
                if (bytes.WrittenCount <= LongestMessage) bytes.Advance(piece.Count);        // the rest of what is too long is written over
            }
            while (!piece.EndOfMessage);
            if (piece.MessageType == WebSocketMessageType.Close) break;
            session.Receive(bytes.WrittenCount <= LongestMessage ? bytes.WrittenSpan.ToArray() : []);
        }
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, stop).ConfigureAwait(false);
    }

    private async Task SendAll(WebSocket socket, CancellationToken stop)
    {
        await foreach (byte[] bytes in _unsent.Reader.ReadAllAsync(stop).ConfigureAwait(false))
            await socket.SendAsync(bytes, WebSocketMessageType.Binary, endOfMessage: true, stop).ConfigureAwait(false);
    }
}
