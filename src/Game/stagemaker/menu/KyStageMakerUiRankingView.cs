namespace Vandrix;

/// <summary>The stages that players like best.</summary>
public sealed class KyStageMakerUiRankingView : Main.Common.MainContentView
{
    public void syncStageDelete(int stageId) => throw new NotSupportedException();
}
