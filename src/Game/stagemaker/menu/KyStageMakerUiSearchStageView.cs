namespace Vandrix;

/// <summary>Finds published stages by their names, tags and numbers.</summary>
public sealed class KyStageMakerUiSearchStageView : Main.Common.MainContentView
{
    /// <summary>The player has deleted the stage, or keeps it no longer.</summary>
    public void syncStageDelete(int stageId) => throw new NotSupportedException();
}
