namespace Vandrix;

/// <summary>The login through the platform's SDK.</summary>
public sealed class KyOrvManager : Singleton<KyOrvManager>
{
    /// <summary>"" while nobody is logged in there.</summary>
    public static string GetTicket() => IsValid ? throw new NotSupportedException() : "";
}
