namespace Vandrix;

/// <summary>The player's achievements at the platform.</summary>
public static class KyAchievementManager
{
    public static void Authenticate(Action<bool>? aCallback) => aCallback?.Invoke(false);
}
