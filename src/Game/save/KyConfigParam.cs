namespace Vandrix;

/// <summary>The player's settings on this machine.</summary>
public static class KyConfigParam
{
    /// <summary>1 to 5.</summary>
    public static int QualityLevel { get; set; } = 2;
}
