using System.Globalization;

namespace Vandrix;

/// <summary>Shows the memory in use, once somebody wants to see it.</summary>
public sealed class DebugDispUsedMemory : Component
{
    [TemplateField] private TextLabel m_txtUsedMemory = null!;
    [TemplateField] private float m_captureIntervalSecond = 1;
    private IDisposable? m_disposableDisplay;

    public static float GetUsedMemoryMb() => MemoryUse.Allocated / 1024 * (1 / 1024f);

    public void Show()
    {
        Hide();
        SceneObject.SetActive(true);
        updateDisplay();
        m_disposableDisplay = Streams.Every(m_captureIntervalSecond).Subscribe(_ => updateDisplay()).BindTo(this);
    }

    public void Hide()
    {
        m_disposableDisplay?.Dispose();
        SceneObject.SetActive(false);
    }

    protected override void CreationStep() => SceneObject.SetActive(false);

    private void updateDisplay() => m_txtUsedMemory.Text = GetUsedMemoryMb().ToString(CultureInfo.InvariantCulture) + "MB";
}
