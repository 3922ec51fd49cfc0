/*
 * The constructor does the whole walk: it takes static fields as roots, queues the objects they
 * lead to, and opens these in turn until the queue is empty. An object is counted and sized once,
 * under the way that reached it first. The table of ways is static, so an id means the same in
 * each walk of one load context, and GrownSince can compare two walks by id. These tables are
 * plain dictionaries and lists without a lock, so walks must not overlap.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Servers.Tests.Clients;

/// <summary>
/// Counts what the static fields of our assemblies hold, by the way that leads there, so that a later walk tells what has grown and
/// where. Inside a <see cref="Client"/> it walks that client's world.
/// </summary>
internal sealed class HeapWalk
{
    /// <summary>
    /// DeclaredOnly gives the fields of one level only, so callers climb the base types themselves;
    /// that also reaches private fields of bases, which a derived type does not list.
    /// </summary>
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic;
    private const int LongestWay = 60;

    private static readonly Dictionary<Type, FieldInfo[]> s_fields = [];
    /// <summary>
    /// Concurrent for the sake of GetOrAdd, which runs its factory outside any lock: for a struct
    /// within a struct, HoldsObjects comes back here before the outer call has ended.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, bool> s_holdsObjects = [];
    private static readonly Dictionary<(int Parent, string Step), int> s_ids = [];
    /// <summary>
    /// The index is the id. Entry 0 is the root and its own parent, which is why Describe has to
    /// stop there.
    /// </summary>
    private static readonly List<(int Parent, string Step, int Length)> s_ways = [(0, "", 0)];

    /// <summary>
    /// By reference, so that two objects that call themselves equal are still counted apart.
    /// </summary>
    private readonly HashSet<object> _seen = new(ReferenceEqualityComparer.Instance);
    private readonly Queue<(object Object, int Way)> _waiting = [];
    private readonly Dictionary<int, (int Count, long Bytes)> _byWay = [];

    public HeapWalk()
    {
        // The base types are climbed because GetTypes lists a generic class only as its open
        // definition; a closed base such as Base<X> is found from the class that derives from it.
        foreach (Type type in AssemblyLoadContext.GetLoadContext(typeof(HeapWalk).Assembly)!.Assemblies
            .Where(static assembly => assembly.GetName().Name is "Engine" or "Protocol" or "Game" or "Servers")
            .SelectMany(static assembly => assembly.GetTypes()))
            for (Type? level = type; level is not null && level != typeof(object); level = level.BaseType) AddStatics(level);
        while (_waiting.TryDequeue(out (object Object, int Way) next)) Open(next.Object, next.Way);
        // A finished walk may be kept for comparison, and must not keep alive what it has seen.
        _seen.Clear();
    }

    /// <summary>Scene objects that live, in templates too.</summary>
    public int Objects { get; private set; }

    /// <summary>Scene objects and components that have been destroyed, and are held all the same.</summary>
    public int Dead { get; private set; }

    public int Textures { get; private set; }

    /// <summary>All but textures.</summary>
    public int OtherAssets { get; private set; }

    /// <summary>Whoever listens to a stream.</summary>
    public int Subscriptions { get; private set; }

    public int Handlers { get; private set; }
    public int Routines { get; private set; }
    public int All => _byWay.Values.Sum(static held => held.Count);

    /// <summary>
    /// The ways on which there is more than before, those first that have grown most; of those that have grown alike the shortest.
    /// </summary>
    public IEnumerable<string> GrownSince(HeapWalk? before) => _byWay
        .Select(pair => (Way: pair.Key, Now: pair.Value, Before: before?._byWay.GetValueOrDefault(pair.Key) ?? default))
        .Where(static way => way.Now.Count > way.Before.Count || way.Now.Bytes > way.Before.Bytes)
        .OrderByDescending(static way => (way.Now.Bytes - way.Before.Bytes) / 1024 + way.Now.Count - way.Before.Count)
        .Select(static way => $"+{way.Now.Count - way.Before.Count}, {(way.Now.Bytes - way.Before.Bytes) >> 10} KB{Describe(way.Way)}");

    private static string Describe(int way) => way == 0 ? "" : $"{Describe(s_ways[way].Parent)} / {s_ways[way].Step}";

    /// <summary>
    /// A step equal to the last one stays on the same way: in a linked list the first "next:Node"
    /// makes a way, and all further nodes count there, however long the list is. Past LongestWay
    /// steps, objects count under the last way reached.
    /// </summary>
    private static int WayTo(int parent, string step)
    {
        (int _, string last, int length) = s_ways[parent];
        if (last == step || length == LongestWay) return parent;           // along a chain
        if (s_ids.TryGetValue((parent, step), out int id)) return id;
        s_ways.Add((parent, step, length + 1));
        return s_ids[(parent, step)] = s_ways.Count - 1;
    }

    private void AddStatics(Type type)
    {
        // An open generic type has no static values to read; its closed forms come in through base
        // types and through instances.
        if (type.ContainsGenericParameters) return;
        foreach (FieldInfo field in type.GetFields(Own | BindingFlags.Static))
            if (!field.IsLiteral && HoldsObjects(field.FieldType) && !IsThreadOwn(field))
                Add(field.GetValue(null), 0, $"{type.Name}.{field.Name}");
    }

    /// <summary>
    /// Reading such a field would give only the value of the thread that walks.
    /// </summary>
    private static bool IsThreadOwn(FieldInfo field) => field.IsDefined(typeof(ThreadStaticAttribute));

    private void Add(object? found, int parent, string step)
    {
        if (found is null or Type or MemberInfo or Assembly or Module or Pointer or Thread) return;
        // Reflection boxes a value anew at each read, so _seen could not recognise it. It is not
        // counted itself, but opened at once, and what it holds counts under its field.
        if (found is ValueType)
        {
            if (HoldsObjects(found.GetType())) Open(found, WayTo(parent, step), isValue: true);
            return;
        }
        if (!_seen.Add(found)) return;
        // The mark is part of the step, so an object destroyed since the last walk shows up as
        // growth on a way of its own.
        bool isDead = found is EngineObject { IsDestroyed: true };
        int way = WayTo(parent, $"{step}:{found.GetType().Name}{(isDead ? " (destroyed)" : "")}");
        (int count, long bytes) = _byWay.GetValueOrDefault(way);
        _byWay[way] = (count + 1, bytes + SizeOf(found));
        if (found is string) return;
        Count(found);
        // A queue instead of recursion keeps long chains from overflowing the stack, and favours
        // short ways.
        _waiting.Enqueue((found, way));
    }

    private void Open(object found, int way, bool isValue = false)
    {
        Type type = found.GetType();
        if (found is Array array)
        {
            if (HoldsObjects(type.GetElementType()!))
                foreach (object? item in array) Add(item, way, "[]");
            return;
        }
        foreach (FieldInfo field in FieldsOf(type)) Add(field.GetValue(found), way, field.Name);
        // Each closed generic type has statics of its own, which GetTypes does not show. Further
        // instances lead to the same objects, which _seen then turns away.
        if (!isValue && type.IsGenericType) AddStatics(type);
    }

    /// <summary>Of what can be large.</summary>
    private static long SizeOf(object found) => found switch
    {
        string text => text.Length * sizeof(char),
        Array { Length: > 0 } array when array.GetType().GetElementType() is { IsValueType: true } element =>
            (long)array.Length * RuntimeHelpers.SizeOf(element.TypeHandle),
        Array array => (long)array.Length * IntPtr.Size,
        _ => 0,
    };

    private void Count(object found)
    {
        // The order matters: the first case takes the destroyed scene objects and components, so
        // the second sees only live ones. A destroyed texture or asset matches neither of its
        // cases and falls to the default.
        switch (found)
        {
            case SceneObject or Component when ((EngineObject)found).IsDestroyed: Dead++; break;
            case SceneObject: Objects++; break;
            case Texture { IsDestroyed: false }: Textures++; break;
            case Asset { IsDestroyed: false }: OtherAssets++; break;
            case Delegate: Handlers++; break;
            case Routine: Routines++; break;
            default:
                if (Array.Exists(found.GetType().GetInterfaces(),
                    static i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IObserver<>)))
                    Subscriptions++;
                break;
        }
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (s_fields.TryGetValue(type, out FieldInfo[]? known)) return known;
        List<FieldInfo> fields = [];
        for (Type? level = type; level is not null && level != typeof(object); level = level.BaseType)
            fields.AddRange(level.GetFields(Own | BindingFlags.Instance).Where(static field => HoldsObjects(field.FieldType)));
        return s_fields[type] = [.. fields];
    }

    /// <summary>
    /// Tells whether a field of this type can lead to an object, so that the walk skips plain data:
    /// a struct of two ints cannot, one of an int and a string can.
    /// </summary>
    private static bool HoldsObjects(Type type)
    {
        // Primitives must end here, since an int has itself a field of type int and the search
        // below would never return.
        if (type.IsPointer || type.IsByRef || type.IsByRefLike || type.IsFunctionPointer || type.IsPrimitive || type.IsEnum) return false;
        if (type.IsAssignableTo(typeof(MemberInfo))) return false;
        if (!type.IsValueType) return true;
        return s_holdsObjects.GetOrAdd(type, static type =>
            type.GetFields(Own | BindingFlags.Instance).Any(static field => HoldsObjects(field.FieldType)));
    }
}
