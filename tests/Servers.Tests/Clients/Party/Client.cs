using System.Reflection;
using System.Runtime.Loader;

namespace Servers.Tests.Clients;

/// <summary>
/// A whole game in this process. Its state is static, so it has copies of its own of our assemblies, these tests among them. Code runs
/// in it as a static lambda, and only types of the standard library go in and out.
/// </summary>
internal sealed class Client : IDisposable
{
    /// <summary>The copies that no game uses any more. None can be unloaded, and each holds some 80 MB.</summary>
    private static readonly Stack<Module> s_unused = [];

    private readonly Module _tests;

    /// <param name="seed">for all that its game leaves to chance</param>
    public Client(string name, string dataFolder, PlainWires wires, int seed)
    {
        Name = name;
        _tests = s_unused.TryPop(out Module? unused)
            ? unused
            : new Copies().LoadFromAssemblyPath(typeof(Client).Assembly.Location).ManifestModule;
        Do((dataFolder, wires, seed), static start => Seat.Open(start.dataFolder, start.wires, start.seed));
    }

    public string Name { get; }
    public int UserId => Ask(static () => Seat.UserId);

    public void Do(Action action) => Run(action, []);
    public void Do<TArgument>(TArgument argument, Action<TArgument> action) => Run(action, [argument]);
    public TResult Ask<TResult>(Func<TResult> question) => (TResult)Run(question, [])!;
    public TResult Ask<TArgument, TResult>(TArgument argument, Func<TArgument, TResult> question) => (TResult)Run(question, [argument])!;

    public void Dispose() => Do(static () => Seat.Close());

    /// <summary>Its tests have left something in the copies that a reset of its world does not clear, such as listeners.</summary>
    public bool IsSpoilt { get; set; }

    /// <summary>After its end: a later client takes over its copies, with whatever a reset of its world has left in them.</summary>
    public void GiveBack()
    {
        if (!IsSpoilt) s_unused.Push(_tests);
    }

    private object? Run(Delegate code, object?[] arguments)
    {
        if (code.Target?.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) is { Length: > 0 })
            throw new ArgumentException("What a lambda captures stays behind: make it static.", nameof(code));
        MethodBase copy = _tests.ResolveMethod(code.Method.MetadataToken)!;
        SynchronizationContext? outside = SynchronizationContext.Current;
        object? target = copy.IsStatic ? null : Activator.CreateInstance(copy.DeclaringType!);
        try { return copy.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null); }
        finally { SynchronizationContext.SetSynchronizationContext(outside); }
    }

    private sealed class Copies : AssemblyLoadContext
    {
        protected override Assembly? Load(AssemblyName name) =>
            name.Name is "Engine" or "Protocol" or "Game" or "Servers"
                ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll"))
                : null;
    }
}
