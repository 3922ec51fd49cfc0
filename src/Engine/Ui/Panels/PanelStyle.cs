namespace Engine.Ui;

/// <summary>How a kind of <see cref="Panels"/>' controls looks. The four usual ones count where a control is given none.</summary>
/// <param name="Padding">around the text, in pixels</param>
public sealed record PanelStyle(int FontSize, TextAlign Align, Color Plate, float Padding = 4)
{
    public static PanelStyle Label { get; set; } = new(14, TextAlign.TopLeft, Color.Clear);
    public static PanelStyle Box { get; set; } = new(14, TextAlign.TopLeft, new Color(0, 0, 0, 0.6f));
    public static PanelStyle Button { get; set; } = new(14, TextAlign.MiddleCenter, new Color(0.2f, 0.25f, 0.35f, 0.9f));
    public static PanelStyle TextField { get; set; } = new(14, TextAlign.MiddleLeft, new Color(0.1f, 0.1f, 0.1f, 0.9f));

    public Color TextColor { get; init; } = Color.White;
}
