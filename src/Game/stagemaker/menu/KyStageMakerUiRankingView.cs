namespace Vandrix;

/// <summary>The published stages that players like best, and how the player's own ones do.</summary>
public sealed class KyStageMakerUiRankingView : Main.Common.MainContentView
{
    /// <summary>The player has deleted the stage.</summary>
    public void syncStageDelete(int stageId) => throw new NotSupportedException();
}
