using Main.Common;

using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Leads to the pages on which battles are broadcast and watched, at three services.</summary>
public sealed class BroadcastLinkWindow : BaseWindow<VoidItem>
{
    public Button m_btnPeluPeluBroadcast = null!, m_btnPeluPeluWatch = null!;
    public Button m_btnCorvaneBroadcast = null!, m_btnCorvaneWatch = null!;
    public Button m_btnSellumBroadcast = null!, m_btnSellumWatch = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        Lead(m_btnPeluPeluBroadcast, TX_BROADCAST_LINK_PELUPELU_BROADCAST);
        Lead(m_btnPeluPeluWatch, TX_BROADCAST_LINK_PELUPELU_WATCH);
        Lead(m_btnCorvaneBroadcast, TX_BROADCAST_LINK_CORVANE_BROADCAST);
        Lead(m_btnCorvaneWatch, TX_BROADCAST_LINK_CORVANE_WATCH);
        Lead(m_btnSellumBroadcast, TX_BROADCAST_LINK_SELLUM_BROADCAST);
        Lead(m_btnSellumWatch, TX_BROADCAST_LINK_SELLUM_WATCH);
        SceneObject.SetActive(false);
    }

    private static void Lead(Button button, TEXT_ID_MAIN address) =>
        button.Click.Add(() => WebView.OpenInBrowser(KyMasterDataText.GetText(address)));
}
