namespace Zt.Orv;

/// <summary>Holds the native side of the profiles.</summary>
public sealed class OrvProfileImpl
{
    public readonly IOrvProfile profile = new NativeOrvProfile();

    public static OrvProfileImpl Instance => field ??= new OrvProfileImpl();
}
