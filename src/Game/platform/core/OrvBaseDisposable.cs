namespace Zt.Orv;

/// <summary>A record of the SDK that may hold an object of the native library.</summary>
public class OrvBaseDisposable : IDisposable
{
    private bool disposed;

    ~OrvBaseDisposable() => Dispose(false);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposed) return;
        disposed = true;
        if (disposing) FreeManagedObjects();
        FreeUnmanagedObjects();
    }

    protected virtual void FreeManagedObjects() { }
    protected virtual void FreeUnmanagedObjects() { }
}
