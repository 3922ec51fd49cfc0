namespace Vandrix;

/// <summary>The stages that the player keeps, has published and has played on lately.</summary>
public sealed class KyStageMakerUiSelectPublishStageView : Main.Common.MainContentView
{
    public enum TabType { Saved, Published, History }

    /// <summary>The player has deleted the stage, or keeps it no longer.</summary>
    public void syncStageDelete(int stageId) => throw new NotSupportedException();

    /// <summary>What the screen shows is asked for anew when the player comes back to it.</summary>
    public void refreshItems() => throw new NotSupportedException();
}
