namespace Vandrix;

/// <summary>Small chores of the whole game. An absent object is nothing to do, and gives none, false or "".</summary>
public static partial class YbUtility
{
    private static readonly DateTime mUnixEpoch = new(1970, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>In whole seconds.</summary>
    public static long GetCurrentUnixTime() => (long)(DateTime.UtcNow - mUnixEpoch).TotalSeconds;

    /// <summary>Counts down, also below 0.</summary>
    /// <returns>whether the time is over</returns>
    public static bool UpdateElapsedTime(ref float remaining, float deltaTime) => (remaining -= deltaTime) <= 0;

    /// <summary>Leads a value that runs out at one end in at the other; both ends belong to the range.</summary>
    public static int LimitLoopIndex(int min, int max, int value)
    {
        if (min >= max) return value;
        int n = max - min + 1;
        return value < min ? max - (max - value) % n : value > max ? min + (value - min) % n : value;
    }

    /// <summary>The same with a period of max - min + 1, so that results can lie up to 1 beside the range.</summary>
    public static float LimitLoopFloat(float value, float min, float max)
    {
        if (min >= max) return value;
        float n = max - min + 1;
        return value < min ? max - (max - value) % n : value > max ? min + (value - min) % n : value;
    }

    public static bool IsRangeInt(int value, int min, int max) => min <= value && value <= max;

    public static void ExecAction(Action? action) => action?.Invoke();
    public static void ExecAction<T>(Action<T>? action, T a) => action?.Invoke(a);
    public static void ExecAction<T, S>(Action<T, S>? action, T a, S b) => action?.Invoke(a, b);
    public static void ExecAction<T, S, Y>(Action<T, S, Y>? action, T a, S b, Y c) => action?.Invoke(a, b, c);
    public static void ExecAction<T, S, Y, Z>(Action<T, S, Y, Z>? action, T a, S b, Y c, Z d) => action?.Invoke(a, b, c, d);

    /// <summary>A copy of plain data that shares nothing with it.</summary>
    public static T Clone<T>(T target) => (T)DeepCopy.Of(target)!;
}
