namespace Engine;

/// <summary>The one random generator of the game, on the main thread.</summary>
public static class Randoms
{
    private static Random s_random = new();

    /// <summary>How many numbers were asked for since the last seed: two runs of the same battle that differ in it have parted.</summary>
    public static long Drawn { get; private set; }

    public static float Value => (float)Lots.NextDouble();

    private static Random Lots
    {
        get
        {
            Drawn++;
            return s_random;
        }
    }

    public static Vector3 InsideUnitSphere
    {
        get
        {
            Vector3 point;
            do point = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
            while (point.LengthSquared() > 1);
            return point;
        }
    }

    /// <summary>Both ends included.</summary>
    public static float Range(float min, float max) => min + (max - min) * (Lots.Next(0x1000001) / (float)0x1000000);

    /// <summary>The upper end excluded; the lower one when the range is empty.</summary>
    public static int Range(int min, int maxExclusive) => maxExclusive <= min ? min : Lots.Next(min, maxExclusive);

    public static void Seed(int seed)
    {
        s_random = new Random(seed);
        Drawn = 0;
    }
}
