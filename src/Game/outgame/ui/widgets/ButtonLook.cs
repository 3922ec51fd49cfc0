namespace Vandrix;

/// <summary>One of the looks that a button can have.</summary>
[TemplateRecord]
public sealed class ButtonLook
{
    public Sprite? Normal, Pressed, Disabled;

    /// <summary>The label stands so far from the middle, towards the blunt end.</summary>
    public float LabelShift;

    public void PutOn(Button button)
    {
        var face = (Image)button.TargetGraphic!;
        (face.Sprite, button.PressedSprite, button.DisabledSprite) = (Normal, Pressed, Disabled);
        if (button.Face != null) button.Face.AnchoredPosition = button.Face.AnchoredPosition with { X = LabelShift };
    }
}
