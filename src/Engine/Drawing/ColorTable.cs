namespace Engine;

/// <summary>Both draw the same here; code that runs on several kinds of machines sets it.</summary>
public enum ColorTableQuality { Mobile, Standard }

/// <summary>Changes colours by a table.</summary>
public sealed class ColorTable : PictureEffect
{
    /// <summary>
    /// N squares of N × N pixels side by side: red grows to the right, green downwards, blue from square to square. Null: the game's usual
    /// mood.
    /// </summary>
    [TemplateField] public Texture2D? Texture { get; set; }

    /// <summary>0 leaves the colours as they are, 1 takes those of the table.</summary>
    [TemplateField] public float Blend { get; set; } = 1;

    /// <summary>Where it is black, colours stay as they are.</summary>
    [TemplateField] public Texture? Mask { get; set; }
    [TemplateField] public ColorTableQuality Quality { get; set; }
}
