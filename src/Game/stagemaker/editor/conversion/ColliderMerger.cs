namespace Vandrix;

/// <summary>
/// Covers equal cells with few rectangles. Each begins in a corner of what is left and grows away from it. Cells touch each other to the
/// sides alone, whatever their height.
/// </summary>
/// <typeparam name="T">a cell</typeparam>
internal abstract class ColliderMerger<T> where T : class
{
    private const int MostSteps = 31, MostSweeps = 100000;
    private const BlockConnectionStateBit None = 0;

    public void Run(List<T> cells)
    {
        var gone = new HashSet<T>(ReferenceEqualityComparer.Instance);
        for (int sweep = 0; cells.Count > 0; sweep++)
        {
            if (sweep == MostSweeps)
            {
                Log.Error("#### KyStageMakerCombineMesh(). Some blocks cannot be processed during collision generation. Processing is "
                    + "interrupted because it has been repeated the specified number of times. "
                    + $"blockList.Count={cells.Count}, calcCornersCnt={sweep}");
                return;
            }
            List<(T Cell, BlockConnectionStateBit Bits)> corners =
                [.. cells.Select(cell => (cell, NeighboursOf(cell))).Where(static corner => IsCorner(corner.Item2))];
            foreach ((T corner, BlockConnectionStateBit bits) in corners)
                if (!gone.Contains(corner)) Cover(corner, bits, gone);
            cells.RemoveAll(gone.Contains);
            gone.Clear();
        }
    }

    /// <summary>On which sides there is still an equal cell.</summary>
    protected virtual BlockConnectionStateBit NeighboursOf(T cell)
    {
        int bits = 0;
        for (int i = 0; i < KyBlockMap.blockDirectionsXZ.Length; i++)
            if (SameAt(cell, KyBlockMap.blockDirectionsXZ[i].x, KyBlockMap.blockDirectionsXZ[i].z) is not null) bits |= 1 << i;
        return (BlockConnectionStateBit)bits;
    }

    /// <returns>null: there is no equal cell any more</returns>
    protected abstract T? SameAt(T corner, int x, int z);

    /// <summary>Takes a cell out of those that are left.</summary>
    protected abstract void Consume(T cell);

    /// <param name="middle">from the corner's middle to that of the rectangle</param>
    protected abstract void Add(T corner, int width, int depth, Vector3 middle);

    /// <summary>Not within a row, nor within an area.</summary>
    private static bool IsCorner(BlockConnectionStateBit bits) => BitOperations.PopCount((uint)bits) switch
    {
        < 2 => true,
        2 => bits is not (BlockConnectionStateBit.LEFT_RIGHT or BlockConnectionStateBit.FRONT_BACK),
        _ => false,
    };

    private void Cover(T corner, BlockConnectionStateBit bits, HashSet<T> gone)
    {
        int right = (bits & BlockConnectionStateBit.RIGHT) != None ? 1 : -1,
            front = (bits & BlockConnectionStateBit.FRONT) != None ? 1 : -1;
        (int width, int depth) = Grow((i, k) => SameAt(corner, i * right, k * front) is not null);
        var covered = new List<T>(width * depth);
        for (int k = 0; k < depth; k++)
            for (int i = 0; i < width; i++)
                covered.Add(i == 0 && k == 0 ? corner : SameAt(corner, i * right, k * front)!);
        foreach (T cell in covered)
        {
            Consume(cell);
            gone.Add(cell);
        }
        Add(corner, width, depth, new Vector3((width - 1) * right / 2f, 0, (depth - 1) * front / 2f));
    }

    /// <summary>
    /// Grows to both sides as long as it can; where the area is not a full rectangle, the larger one of the two strips is taken.
    /// </summary>
    internal static (int Width, int Depth) Grow(Func<int, int, bool> isSame)
    {
        int x = 1, z = 1, width = 1, depth = 1;
        bool isOpenX = true, isOpenZ = true, isPartial = false;
        for (int step = 0; step < MostSteps; step++)
        {
            if (isOpenX && !Enumerable.Range(0, depth).All(k => isSame(x, k)))
            {
                isOpenX = false;
                isPartial = true;
            }
            if (isOpenZ && !Enumerable.Range(0, width).All(i => isSame(i, z)))
            {
                isOpenZ = false;
                isPartial = true;
            }
            if (!isOpenX && !isOpenZ) break;
            if (!isPartial && !isSame(x, z)) isPartial = true;
            if (isOpenX) x++;
            if (isOpenZ) z++;
            if (isPartial) continue;
            width = x;
            depth = z;
        }
        if (!isPartial) return (x, z);
        return x * depth > width * z ? (x, depth) : (width, z);
    }
}
