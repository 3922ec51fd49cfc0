using Main.Common;
using Main.Windows;

namespace Vandrix;

/// <summary>Asks before the first replay on the table whether the player accepts the terms of the AR service.</summary>
public sealed class ARCoreTermDialog : BaseWindowCallback<VoidItem, bool>
{
    private const string TermsPage = "/web/legal/privacy.html";

    public Button m_ButtonTermARCore = null!, m_ButtonAgree = null!;

    protected override void StartStep()
    {
        base.StartStep();
        m_ButtonTermARCore.Click.Add(() =>
        {
            WebView.OpenInBrowser(KyGameStatus.Instance.WebViewUrl + TermsPage);
            Close();
        });
        m_ButtonAgree.Click.Add(() =>
        {
            DoSubmitDelegate(true);
            Close();
        });
        WindowsManager.Instance.Add(this);
        SceneObject.SetActive(false);
    }
}
