namespace Main.Windows;

/// <summary>An entry of the config menu that leaves it for one of the game's pages.</summary>
public sealed class ConfigPageButton : Component
{
    /// <summary>The page's number in <see cref="SimpleHtmlWindow"/>.</summary>
    public int m_slot;

    protected override void StartStep() => GetComponent<Button>()!.Click.Add(() =>
    {
        KyConfigMenueWindow.Close();
        MainControl.Instance.SimpleHtmlWindow.Open(m_slot);
    });
}
