using Zt.Orv;

namespace Vandrix;

/// <summary>Opens the SDK's own screens. Only the members called so far.</summary>
public sealed class ORVUiLauncher
{
    internal const int LaunchGetter = 0;
    private static readonly ORVUiLauncher instance = new();

    public static ORVUiLauncher GetInstance() => instance;

    public bool Launch(ORVUiUri? uiUri) => uiUri is not null && OrvNativeBridge.UiGet<bool>(LaunchGetter, uiUri._index);

    public interface ORVUiEventListener
    {
        void OnShow();
        void OnHide();
        void OnClose();
    }
}
