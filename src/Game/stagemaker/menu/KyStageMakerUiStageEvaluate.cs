namespace Vandrix;

/// <summary>Asks after a battle whether the player liked the stage that somebody has made.</summary>
public sealed class KyStageMakerUiStageEvaluate : Component
{
    public bool IsGood => throw new NotSupportedException();

    public void Show() => throw new NotSupportedException();
}
