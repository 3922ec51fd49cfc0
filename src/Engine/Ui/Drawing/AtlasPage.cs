namespace Engine.Ui;

/// <summary>A picture that is filled with smaller ones while the game runs.</summary>
internal sealed class AtlasPage
{
    public const int Size = 2048;

    /// <summary>The upper side of the free space: steps from left to right that add up to the page's width.</summary>
    private readonly List<(int X, int Y, int Width)> _skyline = [(0, 0, Size)];
    private int _usedRows;

    /// <summary>Colours are multiplied by their alpha; rows from the top down. What is not in use can hold anything.</summary>
    public uint[] Pixels { get; } = GC.AllocateUninitializedArray<uint>(Size * Size);

    /// <summary>The rows that changed since the last upload: none when the first does not lie above the end.</summary>
    public int DirtyFrom { get; private set; } = Size;
    public int DirtyTo { get; private set; }

    public bool IsEmpty => _usedRows == 0;

    /// <summary>Takes the free place that reaches the least far down. False when there is none.</summary>
    public bool TryTake(int width, int height, out int x, out int y)
    {
        int best = -1, lowest = int.MaxValue;
        (x, y) = (0, 0);
        for (int i = 0; i < _skyline.Count; i++)
        {
            int top = TopAt(i, width);
            if (top < 0 || top + height > Size || top + height >= lowest) continue;
            (best, lowest, x, y) = (i, top + height, _skyline[i].X, top);
        }
        if (best < 0) return false;
        Cover(best, x, y + height, width);
        _usedRows = Math.Max(_usedRows, y + height);
        return true;
    }

    public void Fill(int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        for (int row = 0; row < height; row++) pixels.Slice(row * width, width).CopyTo(Pixels.AsSpan((y + row) * Size + x));
        DirtyFrom = Math.Min(DirtyFrom, y);
        DirtyTo = Math.Max(DirtyTo, y + height);
    }

    public void Clear()
    {
        _skyline.Clear();
        _skyline.Add((0, 0, Size));
        _usedRows = 0;
        MarkUploaded();
    }

    public void MarkAllDirty() => (DirtyFrom, DirtyTo) = (0, _usedRows);
    public void MarkUploaded() => (DirtyFrom, DirtyTo) = (Size, 0);

    /// <summary>The height from which on a picture fits whose left side is that of the step; -1 when it sticks out.</summary>
    private int TopAt(int step, int width)
    {
        if (_skyline[step].X + width > Size) return -1;
        int top = 0;
        for (int i = step, left = width; left > 0; left -= _skyline[i++].Width) top = Math.Max(top, _skyline[i].Y);
        return top;
    }

    private void Cover(int step, int x, int y, int width)
    {
        _skyline.Insert(step, (x, y, width));
        int end = x + width, next = step + 1;
        while (next < _skyline.Count && _skyline[next].X + _skyline[next].Width <= end) _skyline.RemoveAt(next);
        if (next < _skyline.Count && _skyline[next].X < end)
            _skyline[next] = (end, _skyline[next].Y, _skyline[next].X + _skyline[next].Width - end);
        for (int i = _skyline.Count - 2; i >= 0; i--)
        {
            if (_skyline[i].Y != _skyline[i + 1].Y) continue;
            _skyline[i] = (_skyline[i].X, _skyline[i].Y, _skyline[i].Width + _skyline[i + 1].Width);
            _skyline.RemoveAt(i + 1);
        }
    }
}
