namespace Vandrix;

public static class RandomEx
{
    /// <summary>An item and how often it is picked; never at a weight of 0 or less.</summary>
    public record struct WeightValuePair<T>(float Weight, T Value);

    /// <summary>The same item for the same value on every client.</summary>
    /// <param name="randomValue">0 to 1</param>
    public static T? SelectRandomItem<T>(IReadOnlyList<WeightValuePair<T>> items, float randomValue)
    {
        if (items.Count == 0) return default;
        float total = 0, running = 0;
        for (int i = 0; i < items.Count; i++) total += items[i].Weight;
        float target = total * randomValue;
        for (int i = 0; i < items.Count; i++)
        {
            if (!(items[i].Weight > 0)) continue;
            running += items[i].Weight;
            if (target <= running) return items[i].Value;
        }
        return items[^1].Value;
    }

    /// <summary>Each part on its own, both ends included.</summary>
    public static Vector3 Range(Vector3 min, Vector3 max)
    {
        float x = Randoms.Range(min.X, max.X), y = Randoms.Range(min.Y, max.Y), z = Randoms.Range(min.Z, max.Z);
        return new Vector3(x, y, z);
    }
}
