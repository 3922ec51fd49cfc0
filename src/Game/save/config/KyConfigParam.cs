namespace Vandrix;

/// <summary>The player's settings on this machine.</summary>
public sealed partial class KyConfigParam : Singleton<KyConfigParam>
{
    /// <summary>1 to 5.</summary>
    public static int QualityLevel { get; set; } = 2;

    /// <param name="aLevel">the lowest one at which a feature is on</param>
    public static bool IsEnableQualityLevel(int aLevel) => QualityLevel >= aLevel;

    /// <summary>Reacts at once when the player changes the quality level.</summary>
    public interface IEventReceiver
    {
        void OnQualityLevelChanged(int aLevel);
    }
}
