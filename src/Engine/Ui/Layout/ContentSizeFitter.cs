namespace Engine.Ui;

/// <summary>Gives its rectangle the size that the layout or the text on it wants.</summary>
[Requires(typeof(RectTransform))]
public sealed class ContentSizeFitter : Component
{
    [TemplateField]
    public bool FitWidth
    {
        get;
        set
        {
            field = value;
            if (IsRunning) LayoutPass.Mark((RectTransform)Transform);
        }
    }

    [TemplateField]
    public bool FitHeight
    {
        get;
        set
        {
            field = value;
            if (IsRunning) LayoutPass.Mark((RectTransform)Transform);
        }
    }

    internal bool Fits(int axis) => axis == 0 ? FitWidth : FitHeight;

    /// <summary>Measures anew, also when it was only switched off and on.</summary>
    protected internal override void EnablingStep()
    {
        var rect = (RectTransform)Transform;
        rect.Fitter = this;
        LayoutPass.Mark(rect);
    }

    protected internal override void DisablingStep() => ((RectTransform)Transform).Fitter = null;
}
