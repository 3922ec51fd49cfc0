namespace Vandrix;

/// <summary>Makes a label's type a little smaller, once.</summary>
public sealed class TextAdjust : Component
{
    /// <summary>Marks the objects of labels that are done, also in copies of them.</summary>
    private const string Mark = "(TextAdjusted)";
    private const string TightFont = "FOT-NewRodinPro-M";

    public TextLabel? text;
    public bool isAdjusted;
    public bool useCustomSetting;
    public CutomSetting cutomSetting = new();

    protected override void CreationStep()
    {
        text = GetComponent<TextLabel>();
        if (text == null || isAdjusted || Name.Contains(Mark)) return;
        if (useCustomSetting) (text.FontSize, text.LineSpacing) = (cutomSetting.fontSize, cutomSetting.lineSpacing);
        else
        {
            text.FontSize = text.FontSize * 95 / 100;
            if (text.Font != null && text.Font.Name == TightFont) text.LineSpacing *= 1.3f;
        }
        Name += Mark;
        isAdjusted = true;
    }

    [TemplateRecord]
    public sealed class CutomSetting
    {
        public int fontSize, lineSpacing;
    }
}
