namespace Zt.Orv;

/// <summary>A product as the native library keeps it, under an index.</summary>
public sealed class NativeOrvPaymentProductInfo(int index) : OrvBaseDisposable
{
    private readonly INativeObject jo = OrvNativeBridge.NewObject(OrvNativeBridge.ProductInfoClass, index);

    public string Text(string getter) => (string?)jo.Call(getter) ?? "";
    public double Number(string getter) => (double)jo.Call(getter)!;

    protected override void FreeManagedObjects()
    {
        OrvNativeBridge.ReleaseObject(index);
        jo.Dispose();
    }
}
