using Main.Common;

namespace Vandrix;

/// <summary>Nothing but the stage: what is shown while the player builds.</summary>
public sealed class KyStageMakerUiPlayableStageView : MainContentView
{
    protected override void StartStep()
    {
        base.StartStep();
        BtnBack2BtnOther = true;
    }
}
