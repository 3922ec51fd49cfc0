namespace Protocol;

/// <summary>The bytes of unknown fields, in the order of their arrival.</summary>
public sealed class UnknownFields
{
    private byte[] _bytes = [];
    private int _length;

    public ReadOnlySpan<byte> Bytes => _bytes.AsSpan(0, _length);

    /// <summary>Keeps one field: its header, with the value or length that follows it, and its other bytes.</summary>
    internal void Append(ReadOnlySpan<byte> head, ReadOnlySpan<byte> body)
    {
        int room = NewRoom(head.Length + body.Length);
        if (room > 0) Array.Resize(ref _bytes, room);
        head.CopyTo(_bytes.AsSpan(_length));
        body.CopyTo(_bytes.AsSpan(_length + head.Length));
        _length += head.Length + body.Length;
    }

    /// <summary>The length of the array that another <paramref name="size"/> bytes will need; 0 when they fit.</summary>
    internal int NewRoom(int size) => _bytes.Length - _length >= size ? 0 : Math.Max(_bytes.Length * 2, checked(_length + size));
}
