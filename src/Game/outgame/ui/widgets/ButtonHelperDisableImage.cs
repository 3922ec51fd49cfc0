namespace Main.Common;

/// <summary>Covers the button on its parent while that is switched off.</summary>
public sealed class ButtonHelperDisableImage : DisableImage
{
    private Button? btnTarget;

    protected override Selectable? Widget => btnTarget;

    protected override void CreationStep()
    {
        if (Transform.Parent != null) btnTarget = Transform.Parent.GetComponent<Button>();
        base.CreationStep();
    }
}
