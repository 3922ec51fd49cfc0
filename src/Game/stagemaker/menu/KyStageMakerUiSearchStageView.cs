namespace Vandrix;

/// <summary>Finds published stages.</summary>
public sealed class KyStageMakerUiSearchStageView : Main.Common.MainContentView
{
    public void syncStageDelete(int stageId) => throw new NotSupportedException();
}
