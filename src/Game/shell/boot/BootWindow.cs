using Main.Common;
using Main.Windows;

namespace Boot;

/// <summary>A window of the boot scene. Its template says all that there is to say.</summary>
public sealed class BootWindow : BaseWindow<VoidItem>
{
    protected override void StartStep()
    {
        base.StartStep();
        SceneObject.SetActive(false);
    }
}
