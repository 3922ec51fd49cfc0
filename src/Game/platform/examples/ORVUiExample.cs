/*
 * Opens the platform's help and notice screens, a web view, and the terms dialog. DrawFamily reads
 * the fields and passes a press on to one of the launch methods, which build a UI address, hand it
 * to the launcher and show whether it opened. The terms dialog answers later, through a callback.
 */
using static Vandrix.ORVUiUri;

namespace Vandrix;

/// <summary>Opens the platform's own screens.</summary>
public sealed class ORVUiExample : FamilyExample
{
    private const string SampleAddress = "https://example.com/";

    /// <summary>
    /// Runs parallel to uiViews: the index chosen among the names picks the action here, so both
    /// have to be changed together.
    /// </summary>
    private static readonly string[] s_actions =
        [ORVUiUriAction.SUPPORTS_CSCENTER, "supports.faq", ORVUiUriAction.SUPPORTS_NOTICE, "supports.vomle.event"];

    public int selectedUiView;
    public string[] uiViews = ["CS Center", "FAQ", "Notice", "VOMLE Event"];
    public string showAdPush = "Y";

    protected override void DrawFamily()
    {
        selectedUiView = ORVGUI.SelectionGrid(selectedUiView, uiViews, 1);
        if (ORVGUI.Button("Launch UI view")) LaunchUiView();

        string address = SampleAddress;
        ORVGUI.LabelAndTextField("URL", ref address);
        if (ORVGUI.Button("Launch web view")) LaunchWebView(address);

        ORVGUI.LabelAndTextField("showAdPush?(Y/N)", ref showAdPush);
        if (ORVGUI.Button("Launch alert view\n ShowTermsView"))
            ORVUtil.ShowTermsView(
                ORVGUI.IsYes(showAdPush),
                agreed => Show(ORVExampleUtil.GetDisplayCallbackResult("Is agree?", agreed, false)));
    }

    private void LaunchUiView()
    {
        // An index without an action falls back to the first one. That can happen because uiViews
        // and selectedUiView are public and may be set to go beyond the four actions.
        string action = s_actions.ElementAtOrDefault(selectedUiView) ?? s_actions[0];
        bool isOpen = ORVUiLauncher.GetInstance().Launch(ORVUiFactory.GetUiUri(action));
        Show(isOpen ? $"UI view [{action}] is launched." : $"Failed to launch UI view [{action}].");
    }

    private void LaunchWebView(string address)
    {
        // An empty address makes no page. The parameters are then skipped by ?., and the launcher
        // is handed null.
        ORVUiUri? page = address.Length == 0 ? null : ORVUiFactory.GetUiUri("webview");
        page?.SetParameter("_title", "ORV web view");
        page?.SetParameter("weburl", address);
        Show(ORVUiLauncher.GetInstance().Launch(page) ? $"Web view is launched.\n URL : {address}" : "Failed to launch web view.");
    }
}
