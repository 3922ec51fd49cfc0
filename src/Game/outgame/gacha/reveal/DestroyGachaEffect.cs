using Main.Common;

namespace Vandrix;

/// <summary>Ends an effect of a draw when the player is back at the menu of draws.</summary>
public sealed class DestroyGachaEffect : Component
{
    protected override void FrameStep()
    {
        if (MainContentViewManager.IsGacha()) Destroy(SceneObject);
    }
}
