namespace Vandrix;

/// <summary>Fills the part of the screen that no notch or corner hides, and tells its numbers.</summary>
public sealed class DispSafeArea : Component
{
    [TemplateField] private TextLabel? m_sizeText;

    protected override void StartStep()
    {
        var rect = (RectTransform)Transform;
        Rect area = AdjustSafeArea.GetSafeArea();
        Vector2 screen = new(Application.Screen.Width, Application.Screen.Height);
        (rect.AnchorMin, rect.AnchorMax) = (area.Position / screen, (area.Position + area.Size) / screen);
        if (m_sizeText == null) return;
        m_sizeText.Text = $"safeArea={area}\nposition={rect.Position}\nanchorMin={rect.AnchorMin}\nanchorMax={rect.AnchorMax}\nlossyScale={rect.WorldScale}\ndeviceModel={SystemInfo.DeviceModel}";
    }
}
