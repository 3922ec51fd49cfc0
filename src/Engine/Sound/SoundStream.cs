namespace Engine;

/// <summary>
/// A long sound while it plays: a worker decodes some seconds ahead. After the end the sound begins again, so frames are
/// counted on without end. Whoever reads faster than the worker decodes what is missing himself.
/// </summary>
internal sealed class SoundStream : IThreadPoolWorkItem
{
    private const int Piece = 4096;
    private readonly AudioClip _clip;
    private readonly Lock _lock = new();
    private readonly float[] _buffer;
    private SoundReader? _reader;
    private long _first, _frames;               // of the sound, at the buffer's start; how many lie in it
    private int _isFilling;

    public SoundStream(AudioClip clip)
    {
        _clip = clip;
        _buffer = new float[Math.Max(clip.Rate * 2, clip.Samples.Length / clip.Channels + Piece * 4) * clip.Channels];
        clip.Samples.CopyTo(_buffer, 0);
        _frames = clip.Samples.Length / clip.Channels;
    }

    private int Capacity => _buffer.Length / _clip.Channels;

    /// <summary>Decodes ahead on the pool.</summary>
    public void Prepare()
    {
        if (Interlocked.Exchange(ref _isFilling, 1) == 0) ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    /// <summary>These frames; those before them are given up. The span holds until the next call.</summary>
    public ReadOnlySpan<float> Window(long first, int count)
    {
        lock (_lock)
        {
            while (first - _first > _frames) Drop(_frames, decodeMore: true);            // it went on unheard
            if (first + count - _first > Capacity - Piece || first - _first > Capacity / 2) Drop(first - _first, decodeMore: false);
            while (_frames < first - _first + count) Decode();
            if (_frames - (first - _first) < _clip.Rate) Prepare();
            return _buffer.AsSpan((int)(first - _first) * _clip.Channels, count * _clip.Channels);
        }
    }

    void IThreadPoolWorkItem.Execute()
    {
        bool isFull = false;
        while (!isFull)
            lock (_lock)                                // taken anew for each piece, so that the reader never waits long
            {
                isFull = _frames + Piece > Capacity;
                if (!isFull) Decode();
            }
        Volatile.Write(ref _isFilling, 0);
    }

    private void Drop(long frames, bool decodeMore)
    {
        int channels = _clip.Channels;
        _buffer.AsSpan((int)frames * channels, (int)(_frames - frames) * channels).CopyTo(_buffer);
        _first += frames;
        _frames -= frames;
        if (decodeMore) Decode();
    }

    /// <summary>One piece more, from the start again behind the end.</summary>
    private void Decode()
    {
        Span<float> free = _buffer.AsSpan((int)_frames * _clip.Channels);
        free = free[..Math.Min(free.Length, Piece * _clip.Channels)];
        if (_reader is null)
        {
            _reader = SoundReader.Open(_clip.File!);
            for (long known = _first + _frames; known > 0;)             // what the clip had decoded in advance
            {
                int n = _reader.Read(free[..(int)Math.Min(free.Length, known * _clip.Channels)]);
                if (n == 0) break;
                known -= n / _clip.Channels;
            }
        }
        int read = _reader.Read(free);
        if (read == 0)
        {
            // Reading anew from the front gives the very same samples as the first time, which seeking does not promise.
            _reader.Dispose();
            _reader = SoundReader.Open(_clip.File!);
            read = _reader.Read(free);
            if (read == 0) { free.Clear(); read = free.Length; }
        }
        _frames += read / _clip.Channels;
    }
}
