namespace Vandrix;

/// <summary>
/// An entry whose setting is a number in a range. One that was saved outside the range is shown as it is until the next tap.
/// </summary>
public abstract class ConfigStepperEntry(int min, int max) : ConfigValueEntry
{
    [TemplateField(Required = true)] public Button m_btnDown = null!, m_btnUp = null!;

    protected abstract int Value { get; set; }

    public override void Open() => Show();

    public void OnDown() => Step(-1);

    public void OnUp() => Step(1);

    protected override void Show()
    {
        ConfigRows.ShowNumber(m_txtValue, Value);
        ConfigRows.ShowRange(m_btnDown, m_btnUp, Value, min, max);
    }

    private void Step(int step)
    {
        Value = Math.Clamp(Value + step, min, max);
        Show();
    }
}
