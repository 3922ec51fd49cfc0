namespace Vandrix;

/// <summary>An entry whose setting is on or off, and changes at each tap.</summary>
public abstract class ConfigFlagEntry : ConfigValueEntry
{
    protected abstract bool IsOn { get; set; }

    protected virtual string ValueText => ConfigRows.OnOffText(IsOn);

    public virtual void OnSwitch()
    {
        IsOn = !IsOn;
        Show();
    }

    protected override void Show() => ConfigRows.ShowFlag(m_txtValue, IsOn, ValueText);
}
