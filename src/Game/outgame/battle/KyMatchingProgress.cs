namespace Vandrix;

/// <summary>The text that grows step by step, from the wait for a match until its battle has loaded.</summary>
public sealed class KyMatchingProgress : Singleton<KyMatchingProgress>
{
    public static void AddProgress()
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static void SetVisible(bool aVisible)
    {
        if (IsValid) throw new NotSupportedException();
    }
}
