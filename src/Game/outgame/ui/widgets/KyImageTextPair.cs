/*
 * Writes text and colour to an image and a label as a pair: while either is missing, neither is
 * touched.
 */
namespace Vandrix;

/// <summary>A picture and its text.</summary>
[TemplateRecord]
public sealed class KyImageTextPair : YbDisposable
{
    public Image? TargetImage;
    public TextLabel? TargetText;

    public bool IsValid() => TargetImage != null && TargetText != null;

    public void SetText(string aText)
    {
        if (IsValid()) TargetText!.Text = aText;
    }

    public void SetTextImageColor(string aText, Color aImageColor)
    {
        if (!IsValid()) return;
        TargetImage!.Color = aImageColor;
        SetText(aText);
    }

    protected override void _onDisposeManaged()
    {
        // Dropping the references below makes IsValid false, so later setter calls do nothing.
        base._onDisposeManaged();
        (TargetImage, TargetText) = (null, null);
    }
}
