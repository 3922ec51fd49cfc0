namespace Zt.Orv;

/// <summary>An older record of the SDK: an object of the native library, which goes with it.</summary>
public abstract class NativeRecord(string className, int index) : OrvBaseDisposable
{
    internal const string Package = "com.drossel.orv.deprecated.";

    private protected readonly INativeObject jo = OrvNativeBridge.NewObject(Package + className, index);

    protected override void FreeManagedObjects()
    {
        OrvNativeBridge.ReleaseObject(index);
        jo.Dispose();
    }
}
