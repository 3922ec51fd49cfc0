namespace Zt.Orv;

/// <summary>Holds the native side of the small services.</summary>
public sealed class ORVUtilImpl
{
    public readonly IOrvUtil util = new NativeOrvUtil();

    public static ORVUtilImpl Instance => field ??= new ORVUtilImpl();
}
