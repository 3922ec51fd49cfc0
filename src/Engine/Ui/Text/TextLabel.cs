namespace Engine.Ui;

/// <summary>Shows a text. Its sizes are right as soon as the text is set.</summary>
[TemplateArguments(nameof(Text))]
public partial class TextLabel : Graphic
{
    private const float SmallestShrink = 0.8f, IconSize = 1.25f, IconGap = 0.2f;    // in font sizes
    private static readonly TextLayout s_layout = new();
    private static bool s_isFontMissed;

    // These belong to the layout.
    private static float s_iconRoom;
    private static bool s_isCut;

    private float _preferredWidth = -1, _preferredHeight = -1, _preferredFor;

    [TemplateField]
    public string Text
    {
        get;
        set => Set(ref field, value ?? "");
    } = "";

    /// <summary>None: <see cref="Font.Default"/>.</summary>
    [TemplateField]
    public Font? Font
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>In units of the canvas.</summary>
    [TemplateField]
    public int FontSize
    {
        get;
        set => Set(ref field, value);
    } = 28;

    /// <summary>From line to line, in font sizes.</summary>
    [TemplateField]
    public float LineSpacing
    {
        get;
        set => Set(ref field, value);
    } = 1.5f;

    [TemplateField]
    public TextAlign Align
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The tags "&lt;size=n&gt;" and "&lt;/size&gt;" in the text change the size.</summary>
    [TemplateField]
    public bool RichText
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Lines end at the rectangle's side; otherwise they run beyond it.</summary>
    [TemplateField]
    public bool WrapHorizontal
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>Lines that do not fit are shown all the same. The first one always is.</summary>
    [TemplateField]
    public bool OverflowVertical
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>A text that is too long shrinks to 80 % of its size, and then ends with three dots.</summary>
    [TemplateField]
    public bool Shrinks
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Three dots at its end are no fault: the whole text can be read elsewhere.</summary>
    [TemplateField]
    public bool IsExcerpt { get; set; }

    /// <summary>Stands before the first line, in the text's colour and a quarter larger than its letters.</summary>
    [TemplateField]
    public Sprite? Icon
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>A text that would be lower than so many pixels is not shown: nobody could read it.</summary>
    [TemplateField]
    public float SmallestPixels
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>In font sizes; 0 for none.</summary>
    [TemplateField]
    public float OutlineWidth
    {
        get;
        set => Set(ref field, value);
    }

    [TemplateField]
    public Color OutlineColor
    {
        get;
        set => Set(ref field, value);
    } = Color.Black;

    /// <summary>In one line, or as many as the text has.</summary>
    public float PreferredWidth
    {
        get
        {
            if (_preferredWidth < 0) _preferredWidth = LayOut(float.PositiveInfinity) ? s_layout.Width + s_iconRoom : 0;
            return _preferredWidth;
        }
    }

    /// <summary>For the rectangle's present width if lines are wrapped.</summary>
    public float PreferredHeight
    {
        get
        {
            float width = WrapHorizontal ? RectTransform.Rect.Width : float.PositiveInfinity;
            if (_preferredHeight < 0 || _preferredFor != width)
                (_preferredHeight, _preferredFor) = (LayOut(width) ? s_layout.Height : 0, width);
            return _preferredHeight;
        }
    }

    internal override bool IsText => true;
    internal override Texture? Picture => Icon == null ? null : Icon.Texture;
    internal override Rect PictureArea => Icon == null ? default : Icon.Area;
    internal override float PictureScale => Icon == null ? 1 : FontSize * IconSize / MathF.Max(1, Icon.Area.Height);
    internal override float PreferredSize(int axis) => axis == 0 ? PreferredWidth : PreferredHeight;

    private Font? UsedFont
    {
        get
        {
            Font? font = Font == null ? Font.Default : Font;
            if (font is null && !s_isFontMissed) Log.Error($"There is no font for the label \"{Name}\" nor for any other that names none.");
            s_isFontMissed |= font is null;
            return font;
        }
    }

    /// <summary>Fills <see cref="s_layout"/>. False without a font.</summary>
    private bool LayOut(float width, float scale = 1)
    {
        if (UsedFont is not { } font) return false;
        s_iconRoom = Icon == null ? 0 : FontSize * scale * (Text.Length > 0 ? IconSize + IconGap : IconSize);
        s_layout.Set(Text, font, FontSize, LineSpacing, RichText, width - s_iconRoom, scale);
        return true;
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _preferredWidth = _preferredHeight = -1;
        SetVerticesDirty();
        if (IsRunning) LayoutPass.Mark(RectTransform);
    }
}
