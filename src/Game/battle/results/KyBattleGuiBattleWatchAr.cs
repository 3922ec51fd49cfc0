namespace Vandrix;

/// <summary>The controls of a replay that stands on a surface which the camera sees.</summary>
public sealed class KyBattleGuiBattleWatchAr : Singleton<KyBattleGuiBattleWatchAr>
{
    /// <summary>The tune that begins with the replay.</summary>
    public string BGMName { get; set; } = "";
}
