using Main.Common;

namespace Main.Shop;

/// <summary>The header's way into the shop. It is there on the footer's screens, which can all be left for a while.</summary>
public sealed class ShopButton : Component
{
    [TemplateField(Required = true)] public Button m_button = null!;

    protected override void StartStep()
    {
        m_button.OnClickUnique(static _ => MainControl.Instance.ViewShop!.Show()).BindTo(this);
        MainContentViewManager.Instance.OnViewChangedAsObservable()
            .Subscribe(view => m_button.Interactable = FooterMenu.Instance.IsTopView(view))
            .BindTo(this);
    }
}
