/*
 * Keeps two lists of disposables for a component, in an object created at the first registration.
 * Disabled ends the first list, Destroyed both, and Forget takes an entry out without disposing
 * it.
 */
namespace Engine.Reactive;

/// <summary>What ends with a component, or with its next disabling.</summary>
internal sealed class Lifetime
{
    private readonly List<IDisposable> _untilDisabled = [], _untilDestroyed = [];

    public static void UntilDisabled(Component owner, IDisposable what) => Add(owner, what, (owner.Lifetime ??= new())._untilDisabled);
    public static void UntilDestroyed(Component owner, IDisposable what) => Add(owner, what, (owner.Lifetime ??= new())._untilDestroyed);

    public void Forget(IDisposable what)
    {
        if (!_untilDisabled.Remove(what)) _untilDestroyed.Remove(what);
    }

    public void Disabled() => End(_untilDisabled);

    public void Destroyed()
    {
        End(_untilDisabled);
        End(_untilDestroyed);
    }

    private static void Add(Component owner, IDisposable what, List<IDisposable> list)
    {
        if (owner.IsDestroyed) what.Dispose();
        else list.Add(what);
    }

    private static void End(List<IDisposable> list)
    {
        if (list.Count == 0) return;
        // Copied and cleared first, because a disposal may call Forget or register something new,
        // which would change the list during the loop. What joins this list meanwhile waits for
        // its next end.
        IDisposable[] all = [.. list];
        list.Clear();
        foreach (IDisposable one in all)
        {
            try { one.Dispose(); }
            catch (Exception e) { Log.Uncaught(e); }
        }
    }
}
