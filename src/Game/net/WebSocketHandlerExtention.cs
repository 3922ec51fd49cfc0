/*
 * Turns a socket's four events into observables that attach a handler on subscription and detach
 * it on disposal. None completes by itself, not even after the close.
 */
using System.Reactive;
using System.Reactive.Concurrency;
using System.Reactive.Linq;
using Socket = Engine.WebSocket;

namespace Network.WebSocket;

/// <summary>What happens to a socket, as streams on the main thread. Errors and the close come with their reason.</summary>
public static class WebSocketHandlerExtention
{
    /// <summary>
    /// The immediate scheduler attaches the handler within Subscribe; by default Rx may post that
    /// to the current synchronization context, and an event raised meanwhile would be missed.
    /// </summary>
    public static IObservable<Unit> OnOpenAsObservable(this Socket socket) =>
        Observable.FromEvent(h => socket.Opened += h, h => socket.Opened -= h, Scheduler.Immediate);
    public static IObservable<string> OnCloseAsObservable(this Socket socket) =>
        Observable.FromEvent<string>(h => socket.Closed += h, h => socket.Closed -= h, Scheduler.Immediate);
    public static IObservable<string> OnErrorAsObservable(this Socket socket) =>
        Observable.FromEvent<string>(h => socket.Failed += h, h => socket.Failed -= h, Scheduler.Immediate);
    public static IObservable<byte[]> OnMessageAsObservable(this Socket socket) =>
        Observable.FromEvent<byte[]>(h => socket.Received += h, h => socket.Received -= h, Scheduler.Immediate);
}
