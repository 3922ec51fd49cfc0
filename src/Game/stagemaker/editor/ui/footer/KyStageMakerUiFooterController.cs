using Main.Common;

namespace Vandrix;

/// <summary>Shows what one builds with while there is a stage to build on, and nothing lies over it.</summary>
public sealed class KyStageMakerUiFooterController : Main.FooterUnderScreens
{
    protected override void StartStep()
    {
        base.StartStep();
        SetVisibleRootImmediate(false);
    }

    protected override bool IsShownWith(MainContentView view) => view is KyStageMakerUiPlayableStageView;
}
