using Zt.Orv;

namespace Vandrix;

/// <summary>Opens the SDK's own screens.</summary>
public sealed class ORVUiLauncher
{
    private static readonly ORVUiLauncher instance = new();

    private static IOrvUi Native => ORVUiImpl.Instance.ui;

    public static ORVUiLauncher GetInstance() => instance;

    public bool Launch(ORVUiUri? uiUri) => Launch(uiUri, isTitleBar: true);

    /// <param name="isTitleBar">is for other machines</param>
    public bool Launch(ORVUiUri? uiUri, bool isTitleBar) => uiUri is not null && Native.Launch(uiUri._index);
    public ORVUiUri GetCurrentView() => new(Native.GetCurrentView());
    public void CloseAllView() => Native.CloseAllView();
    public bool IsShow() => Native.IsShow();

    public void AddUiEventListener(ORVUiEventListener listener) => ORVEventListener.sUiEventListnerSet.Add(listener);
    public void RemoveUiEventListener(ORVUiEventListener listener) => ORVEventListener.sUiEventListnerSet.Remove(listener);

    public interface ORVUiEventListener
    {
        void OnShow();
        void OnHide();
        void OnClose();
    }
}
