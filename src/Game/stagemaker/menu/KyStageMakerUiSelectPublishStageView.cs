namespace Vandrix;

/// <summary>The stages that the player has published, kept and played.</summary>
public sealed class KyStageMakerUiSelectPublishStageView : Main.Common.MainContentView
{
    public void syncStageDelete(int stageId) => throw new NotSupportedException();
    public void refreshItems() => throw new NotSupportedException();
}
