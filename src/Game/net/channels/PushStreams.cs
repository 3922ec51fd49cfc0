using Protocol;

namespace Network.WebSocket;

/// <summary>A stream for each kind of push that somebody has asked for. They are served, and ended, in the order of their names.</summary>
internal sealed class PushStreams
{
    private readonly Dictionary<Type, IStream> m_streams = [];

    private interface IStream
    {
        void Pass(Record push);
        void OnCompleted();
    }

    public IObservable<T> Of<T>() where T : Record
    {
        if (!m_streams.TryGetValue(typeof(T), out IStream? stream)) m_streams[typeof(T)] = stream = new Stream<T>();
        return (Stream<T>)stream;
    }

    public void Dispatch(Envelope? body)
    {
        if (body is null) return;
        foreach (Record push in body.GetMessages()
            .Select(static entry => entry.message)
            .OrderBy(static push => push.GetType().Name, StringComparer.Ordinal))
            m_streams.GetValueOrDefault(push.GetType())?.Pass(push);
    }

    public void Complete()
    {
        foreach ((_, IStream stream) in m_streams.OrderBy(static entry => entry.Key.Name, StringComparer.Ordinal)) stream.OnCompleted();
    }

    private sealed class Stream<T> : Signal<T>, IStream where T : Record
    {
        public void Pass(Record push) => OnNext((T)push);
    }
}
