namespace Engine.Ui;

/// <summary>Gives an overlay canvas the units of a reference picture, whatever the window's size.</summary>
[Requires(typeof(Canvas))]
public sealed class CanvasScaler : Component
{
    [TemplateField]
    public Vector2 ReferenceResolution
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    } = new(1080, 1920);

    /// <summary>0: the canvas is as wide as the reference; 1: as high; between: in between.</summary>
    [TemplateField]
    public float MatchWidthOrHeight
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    /// <summary>The whole reference always fits: a window that is relatively wider has its height, one that is taller its width.</summary>
    [TemplateField]
    public bool FitsReference
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    internal float FactorFor(int width, int height)
    {
        if (FitsReference) return MathF.Min(width / MathF.Max(1, ReferenceResolution.X), height / MathF.Max(1, ReferenceResolution.Y));
        float byWidth = MathF.Log2(width / MathF.Max(1, ReferenceResolution.X)),
            byHeight = MathF.Log2(height / MathF.Max(1, ReferenceResolution.Y));
        return MathF.Pow(2, float.Lerp(byWidth, byHeight, Math.Clamp(MatchWidthOrHeight, 0, 1)));
    }

    protected internal override void CreationStep()
    {
        SceneObject.GetComponent<Canvas>()!.Scaler = this;
        Fit();
    }

    private void Fit()
    {
        if (IsCreated) SceneObject.GetComponent<Canvas>()?.FitScreen();
    }
}
