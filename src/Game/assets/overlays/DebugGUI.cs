namespace Vandrix;

/// <summary>The developers' controls in the size of their menu.</summary>
public static class DebugGUI
{
    private static PanelStyle? s_buttonStyle, s_labelStyle, s_textFieldStyle;

    /// <returns>whether it was pressed</returns>
    public static bool Button(string aName) =>
        Panels.Button(aName, Sized(ref s_buttonStyle, PanelStyle.Button) with { Align = TextAlign.MiddleCenter }, DebugMenu.SIZE);

    /// <param name="options">its size; 0 for what the text needs</param>
    public static void Label(string aName, Vector2 options = default) =>
        Panels.Label(aName, Sized(ref s_labelStyle, PanelStyle.Label), options);

    /// <returns>the text as it has been changed</returns>
    public static string TextField(string aName, Vector2 options = default) =>
        Panels.TextField(aName, Sized(ref s_textFieldStyle, PanelStyle.TextField), options);

    private static PanelStyle Sized(ref PanelStyle? style, PanelStyle usual) =>
        style = (style ?? usual) with { FontSize = (int)(DebugMenu.SIZE.Y * 0.3f) };
}
