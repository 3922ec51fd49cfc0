namespace Vandrix;

/// <summary>An entry that shows one of the player's settings.</summary>
public abstract class ConfigValueEntry : KyConfigMenuContentBase
{
    [TemplateField(Required = true)] public TextLabel m_txtValue = null!;

    protected abstract void Show();

    protected override void _onStart() => ConfigRows.ShowAtStart(this, Show);
}
