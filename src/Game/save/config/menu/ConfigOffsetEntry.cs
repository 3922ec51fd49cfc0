namespace Vandrix;

/// <summary>An entry whose level goes up by one at each tap, and from the highest back to 0.</summary>
public abstract class ConfigOffsetEntry(int max) : ConfigValueEntry
{
    protected abstract int Level { get; set; }

    /// <summary>A login may have changed the level.</summary>
    public override void Open() => Show();

    public void OnSwitch()
    {
        Level = Level >= max ? 0 : Level + 1;
        Show();
    }

    protected override void Show() => ConfigRows.ShowNumber(m_txtValue, Level);
}
