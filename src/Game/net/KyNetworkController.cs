namespace Vandrix;

/// <summary>The connection of a battle's clients.</summary>
public sealed class KyNetworkController : Singleton<KyNetworkController>
{
    /// <summary>Answers that still come reach nobody.</summary>
    public static void ClearCallbacks()
    {
        if (IsValid) throw new NotSupportedException();
    }
}
