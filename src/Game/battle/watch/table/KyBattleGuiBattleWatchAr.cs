namespace Vandrix;

/// <summary>The controls of a replay that stands on a surface which the camera sees.</summary>
public sealed class KyBattleGuiBattleWatchAr : Singleton<KyBattleGuiBattleWatchAr>
{
    /// <summary>The sky shows in place of what the camera sees.</summary>
    public bool isSkyboxEnabled;

    /// <summary>The tune that begins with the replay.</summary>
    public string BGMName { get; set; } = "";
}
