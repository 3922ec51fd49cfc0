namespace Main.Common;

/// <summary>Covers the nearest toggle, on its own object or above, while that is switched off.</summary>
public sealed class ToggleHelperDisableImage : DisableImage
{
    private Toggle? target;

    protected override Selectable? Widget => target;

    protected override void CreationStep()
    {
        target = GetComponentInParent<Toggle>();
        base.CreationStep();
    }
}
