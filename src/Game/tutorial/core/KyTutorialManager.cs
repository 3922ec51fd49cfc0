namespace Vandrix;

/// <summary>Plays the lessons.</summary>
public sealed class KyTutorialManager : Singleton<KyTutorialManager>
{
    /// <summary>Skips the battle lesson that runs.</summary>
    public Action? SkipBattleTutorial { get; set; }
}
