using Main.Common;

namespace Vandrix;

/// <summary>The way into the stage maker: the player's record, and what leads to editing, to the lists, to rooms and to the ranking.</summary>
public sealed class KyStageMakerUiMainSceneMenuView : MainContentView
{
    public void UpdatePlayerInfo() => throw new NotSupportedException();
    public void UpdatePublishStageCount(bool isIncrease) => throw new NotSupportedException();
}
