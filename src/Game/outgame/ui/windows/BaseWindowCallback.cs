namespace Main.Windows;

/// <summary>A window that hands a result back. <typeparamref name="T1"/> is what it is opened with.</summary>
public abstract class BaseWindowCallback<T1, T2> : BaseWindow<T1>
{
    private Action<T2>? submitDelegate;

    /// <summary>For a window that opens itself anew later. None once the result is handed over.</summary>
    protected Action<T2>? SubmitDelegate => submitDelegate;

    /// <param name="submitDelegate">called with the result, once at most and before the window goes</param>
    public void Ready(Action<T2>? submitDelegate, Action? closeDelegate)
    {
        this.submitDelegate = submitDelegate;
        Ready(closeDelegate);
    }

    public void Ready(T1 item, Action<T2>? submitDelegate, Action? closeDelegate)
    {
        this.submitDelegate = submitDelegate;
        Ready(item, closeDelegate, null);
    }

    /// <summary>Hands the result over. What comes after the first one is nobody's.</summary>
    protected virtual void DoSubmitDelegate(T2 output)
    {
        Action<T2>? submit = submitDelegate;
        submitDelegate = null;                          // the caller may ask for the window again at once
        submit?.Invoke(output);
    }
}
