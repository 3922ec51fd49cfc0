namespace Vandrix;

/// <summary>What happens before the first scene.</summary>
public static class EntryPoint
{
    /// <summary>Weak devices draw no more than they can.</summary>
    public static void RuntimeInitializeOnLoad()
    {
        if (!SystemInfoEx.IsHdrSupported && Pictures.Tier != 1) Pictures.Tier = 1;
    }
}
