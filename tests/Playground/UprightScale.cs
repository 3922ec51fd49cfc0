using Engine;
using Engine.Ui;

namespace Playground;

/// <summary>Keeps the interface whole in any window: as wide as the picture where that is upright, else as high.</summary>
[Requires(typeof(CanvasScaler))]
public sealed class UprightScale : Component
{
    protected override void CreationStep() => Fit();
    protected override void FrameStep() => Fit();

    private void Fit()
    {
        CanvasScaler scaler = GetComponent<CanvasScaler>()!;
        (int width, int height) = Application.Screen;
        scaler.MatchWidthOrHeight = height * scaler.ReferenceResolution.X >= width * scaler.ReferenceResolution.Y ? 0 : 1;
    }
}
