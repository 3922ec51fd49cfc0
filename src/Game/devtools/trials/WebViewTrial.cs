using Main.Windows;

namespace Vandrix;

/// <summary>Opens a written address in the game's own web view. Somebody who is logged in finds the help's there.</summary>
public sealed class WebViewTrial : Component
{
    [TemplateField(Required = true)] public InputField m_address = null!;
    [TemplateField(Required = true)] public Button m_open = null!;
    [TemplateField(Required = true)] public SimpleHtmlWindow m_page = null!;

    protected override void StartStep()
    {
        if (KyGameStatus.Instance.WebViewUrl is { Length: > 0 } pages) m_address.Text = pages + "/web/help/index.html";
        m_open.Click.Add(() => m_page.Open(m_address.Text, isClickToActivateBrowser: false));
    }
}
