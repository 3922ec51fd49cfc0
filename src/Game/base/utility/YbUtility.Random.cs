namespace Vandrix;

public static partial class YbUtility
{
    /// <param name="generator">none: one of its own for this call</param>
    /// <returns>the same list</returns>
    public static List<T> Shuffle<T>(List<T> list, Random? generator = null)
    {
        ShuffleInPlace(list, generator);
        return list;
    }

    public static T[] Shuffle<T>(T[] array, Random? generator = null)
    {
        ShuffleInPlace(array, generator);
        return array;
    }

    public static Vector3 GetRandomPosXZ(float range) => GetRandomPosXYZ(-range, range, 0, 0, -range, range);
    public static Vector3 GetRandomPosXY(float minX, float maxX, float minY, float maxY) => GetRandomPosXYZ(minX, maxX, minY, maxY, 0, 0);

    public static Vector3 GetRandomPosXYZ(float minX, float maxX, float minY, float maxY, float minZ, float maxZ) =>
        RandomEx.Range(new Vector3(minX, minY, minZ), new Vector3(maxX, maxY, maxZ));

    /// <summary>One draw for each length from the whole down to 2, so that a seed always gives the same order.</summary>
    private static void ShuffleInPlace<T>(IList<T> items, Random? generator)
    {
        generator ??= new Random();
        for (int n = items.Count - 1; n > 0; n--) items.Swap(n, generator.Next(n + 1));
    }
}
