namespace Zt.Orv;

/// <summary>Holds the native side of the SDK's screens.</summary>
public sealed class ORVUiImpl
{
    public readonly IOrvUi ui = new NativeOrvUi();

    public static ORVUiImpl Instance => field ??= new ORVUiImpl();
}
