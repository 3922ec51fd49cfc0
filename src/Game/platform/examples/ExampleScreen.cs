using System.Text;

namespace Vandrix;

/// <summary>
/// One of the screens that try out the platform: its controls on the left, on the right what the platform has answered last.
/// </summary>
public abstract class ExampleScreen : Component
{
    private const float Gap = 10;

    public Vector2 scrollPosition;
    public readonly StringBuilder textString = new();

    /// <summary>The column's controls, from the top.</summary>
    protected abstract void DrawControls();

    protected override void PanelStep()
    {
        ORVGUI.PresetGUI();
        DrawColumns();
        ORVGUI.RestoreGUI();
    }

    protected void DrawColumns()
    {
        foreach (Touch touch in Input.Touches)
            if (touch.Phase == TouchPhase.Moved) scrollPosition.Y = Math.Max(0, scrollPosition.Y + touch.Delta.Y);

        (int width, int height) = Application.Screen;
        Panels.BeginArea(new Rect(0, Gap - scrollPosition.Y, ORVGUI.MenuWidth, height));
        DrawControls();
        Panels.EndArea();
        Panels.BeginArea(new Rect(ORVGUI.MenuWidth, 0, width - ORVGUI.MenuWidth, height));
        Panels.Box(textString.ToString(), ORVGUI.SetTextStyle(PanelStyle.Box, Color.White), new Vector2(width - ORVGUI.MenuWidth, height));
        Panels.EndArea();
    }

    protected void Show(string text)
    {
        textString.Clear();
        textString.Append(text);
    }

    /// <summary>The result, and with a success what came with it.</summary>
    protected void Show(ORVResult result, params ReadOnlySpan<(string Name, object? Value)> values)
    {
        Show(ORVExampleUtil.GetDisplayORVResult(result));
        if (!result.IsSuccess()) return;
        foreach ((string name, object? value) in values) Add(name, value);
    }

    protected void Add(string name, object? value, bool isChild = false) =>
        textString.Append(ORVExampleUtil.GetDisplayCallbackResult(name, value, isChild));
}
