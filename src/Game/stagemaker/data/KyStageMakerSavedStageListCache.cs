using System.Reactive;

namespace Vandrix;

/// <summary>The stages of others that the player has kept.</summary>
public static class KyStageMakerSavedStageListCache
{
    public static IObservable<Unit> GetStageList(bool useCache) => throw new NotSupportedException();
    public static bool IsSaved(int stageId) => throw new NotSupportedException();
    public static bool IsFavorite(int stageId) => throw new NotSupportedException();
}
