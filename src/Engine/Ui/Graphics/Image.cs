namespace Engine.Ui;

/// <summary>Shows a sprite, or a plate of its colour when it has none.</summary>
public class Image : Graphic
{
    [TemplateField]
    public Sprite? Sprite
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            field = value;
            SetVerticesDirty();
        }
    }
}
