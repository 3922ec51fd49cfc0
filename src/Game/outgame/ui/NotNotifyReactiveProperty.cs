namespace Main.Common;

/// <summary>A value that can also be changed without anybody hearing of it.</summary>
public sealed class NotNotifyReactiveProperty<T> : ReactiveProperty<T>
{
    public void SetValueAndNotNotify(T value) => SetSilently(value);
}
