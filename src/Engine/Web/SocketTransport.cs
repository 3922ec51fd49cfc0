/*
 * Runs each web socket connection as two loops that share one socket: Read gathers pieces into
 * messages for the listener, and Write sends what Send has queued. Run connects, starts both and
 * reports the end, with Closed after any Failed. Dispose completes the queue, which lets Write
 * finish the waiting messages and say farewell before _abort cuts off whatever is left.
 */
using System.Buffers;
using System.Net.WebSockets;
using System.Reactive.Disposables;
using System.Threading.Channels;

namespace Engine;

/// <summary>Real connections. A secure one needs a certificate that the machine trusts.</summary>
public sealed class SocketTransport : ISocketTransport
{
    /// <summary>A longer message is not kept: it arrives empty.</summary>
    public const int LargestMessage = 16 << 20;

    public ISocketConnection Connect(string url, float waitSeconds, ISocketListener listener) =>
        new Connection(new Uri(url), TimeSpan.FromSeconds(waitSeconds), listener);

    private sealed class Connection : ISocketConnection
    {
        private const int PieceSize = 16 * 1024;

        /// <summary>How long the server has to take the farewell.</summary>
        private static readonly TimeSpan s_farewell = TimeSpan.FromSeconds(1);

        private readonly ClientWebSocket _socket = new();
        private readonly Channel<(byte[] Message, Action<bool> Sent)> _outbox =
            Channel.CreateUnbounded<(byte[], Action<bool>)>(new() { SingleReader = true });
        private readonly CancellationTokenSource _abort = new();
        private readonly ISocketListener _listener;

        /// <summary>What stepped frames wait for. All of it ends with the connection.</summary>
        private readonly CompositeDisposable _waits = [];
        /// <summary>
        /// Set before anything is cancelled, so Run can tell a wanted end from a break and keeps
        /// Failed for the latter.
        /// </summary>
        private volatile bool _isDisposed;

        public Connection(Uri address, TimeSpan waitTime, ISocketListener listener)
        {
            _listener = listener;
            (_socket.Options.Proxy, _socket.Options.KeepAliveTimeout) = (new MachineProxy(), waitTime);
            IDisposable opening = AwaitAnswer();
            _ = Task.Run(() => Run(address, waitTime, opening));
        }

        public bool IsAlive => !_isDisposed && _socket.State == WebSocketState.Open;

        public void Send(byte[] message, Action<bool> sent)
        {
            // TryWrite fails when Dispose completes the queue just after the check. Either way the
            // caller hears false at once, on its own thread; a queued message is answered by
            // Write.
            if (!IsAlive || !_outbox.Writer.TryWrite((message, sent))) sent(false);
        }

        public IDisposable AwaitAnswer()
        {
            if (MainThread.AwaitServer() is not { } wait) return Disposable.Empty;
            // Once _waits is disposed, Add disposes the newcomer at once, so a late wait cannot
            // hold up a frame. Remove disposes it as well.
            _waits.Add(wait);
            return Disposable.Create(() => _waits.Remove(wait));
        }

        public void Dispose()
        {
            _isDisposed = true;
            _waits.Dispose();
            // Only the first call completes the queue and starts the one second of grace; later
            // calls, such as the one from Run, change nothing.
            if (_outbox.Writer.TryComplete()) _abort.CancelAfter(s_farewell);
        }

        private async Task Run(Uri address, TimeSpan waitTime, IDisposable opening)
        {
            Task writing = Task.CompletedTask;
            string reason = "Closed";
            try
            {
                // Limits the connecting alone: it is gone before reading starts, so the wait time
                // does not end an open connection.
                using (var patience = CancellationTokenSource.CreateLinkedTokenSource(_abort.Token))
                {
                    patience.CancelAfter(waitTime);
                    await _socket.ConnectAsync(address, patience.Token).ConfigureAwait(false);
                }
                _listener.Opened();
                // Released after Opened, so a wait that the listener begins in there overlaps this
                // one. If connecting fails, Dispose releases it through _waits.
                opening.Dispose();
                writing = Write();
                await Read().ConfigureAwait(false);
                reason = $"{_socket.CloseStatus} {_socket.CloseStatusDescription}".TrimEnd();
            }
            catch (Exception e) when (IsBreak(e))
            {
                if (!_isDisposed)
                    _listener.Failed(reason = e is OperationCanceledException ? "Connection timeout" : e.GetBaseException().Message);
            }
            finally
            {
                _listener.Closed(reason);
                Dispose();
                // Write may still be using the socket, so it must end first. Dispose has completed
                // the queue, which lets it end, within the grace or soon after the abort.
                await writing.ConfigureAwait(false);
                _socket.Dispose();
            }
        }

        private async Task Read()
        {
            var message = new ArrayBufferWriter<byte>(PieceSize);
            bool isTooLong = false;
            while (true)
            {
                ValueWebSocketReceiveResult piece =
                    await _socket.ReceiveAsync(message.GetMemory(PieceSize), _abort.Token).ConfigureAwait(false);
                if (piece.MessageType == WebSocketMessageType.Close) return;
                // Stays set until the message ends; otherwise the tail of a 20 MB message would
                // arrive as a message of its own. Exactly 16 MB is still kept.
                isTooLong |= message.WrittenCount + piece.Count > LargestMessage;
                if (isTooLong) message.ResetWrittenCount();
                else message.Advance(piece.Count);
                if (!piece.EndOfMessage) continue;
                // Copied, because the buffer is used again for the next message.
                _listener.Received(message.WrittenSpan.ToArray());
                isTooLong = false;
                // A buffer grown beyond 64 KB is dropped, so one large message does not hold its
                // memory for the life of the connection.
                if (message.Capacity > 4 * PieceSize) message = new ArrayBufferWriter<byte>(PieceSize);
                else message.ResetWrittenCount();
            }
        }

        private async Task Write()
        {
            // One message at a time, as the socket allows a single send in progress. The loop ends
            // when the queue is completed and empty; only then does the close go out, and Read
            // takes the server's reply.
            await foreach ((byte[] message, Action<bool> sent) in _outbox.Reader.ReadAllAsync().ConfigureAwait(false))
                sent(await Succeeds(() => _socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true,
                    _abort.Token)).ConfigureAwait(false));
            await Succeeds(() => _socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _abort.Token)).ConfigureAwait(false);
        }

        /// <summary>The reader tells of a break.</summary>
        private static async Task<bool> Succeeds(Func<Task> write)
        {
            // The call is made inside the try, so an exception thrown before a task exists also
            // counts as false.
            try
            {
                await write().ConfigureAwait(false);
                return true;
            }
            catch (Exception e) when (IsBreak(e)) { return false; }
        }

        private static bool IsBreak(Exception e) =>
            e is WebSocketException or IOException or OperationCanceledException or ObjectDisposedException;
    }
}
