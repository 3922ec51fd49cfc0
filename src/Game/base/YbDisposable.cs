namespace Vandrix;

/// <summary>A plain object that releases what it holds once, at the latest when it is reclaimed.</summary>
public abstract class YbDisposable : IDisposable
{
    protected bool mDisposed;

    ~YbDisposable()
    {
        if (mDisposed) return;
        mDisposed = true;
        // What a finaliser throws ends the program.
        try { _onDisposeUnmanaged(); }
        catch (Exception e) { Log.Exception(e); }
    }

    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        Dispose(true);
    }

    public void Dispose(bool aDisposing)
    {
        if (mDisposed) return;
        mDisposed = true;
        if (aDisposing) _onDisposeManaged();
        _onDisposeUnmanaged();
    }

    /// <summary>The object lives again and can be disposed anew.</summary>
    public void InitializeDisposeFinalizePattern()
    {
        if (mDisposed) GC.ReRegisterForFinalize(this);
        mDisposed = false;
    }

    public void ThrowExceptionIfDisposed() => ObjectDisposedException.ThrowIf(mDisposed, this);

    /// <summary>Releases owned objects.</summary>
    protected virtual void _onDisposeManaged() { }

    /// <summary>Releases resources outside the runtime. It can run on another thread.</summary>
    protected virtual void _onDisposeUnmanaged() { }
}
