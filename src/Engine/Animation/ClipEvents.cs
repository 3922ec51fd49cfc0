/*
 * Turns the span between two clip times into method calls on an object's components. Between
 * yields a Passed that foreach walks event by event; Call then looks up the method by reflection,
 * fits the argument to its parameter and invokes it. Found methods and warnings already given stay
 * in static collections, shared between objects.
 */
using System.Reflection;

namespace Engine;

/// <summary>Finds the events that a clip has passed and calls the methods that they name.</summary>
internal static class ClipEvents
{
    /// <summary>
    /// Bounds the work after a long jump: from 0 to 100 the walk starts at pass 92 and sees nine
    /// passes.
    /// </summary>
    private const int MostPasses = 8;
    /// <summary>
    /// Null is stored too, so a type without the method is searched only once.
    /// </summary>
    private static readonly Dictionary<(Type, string), MethodInfo?> s_methods = [];
    private static readonly HashSet<(AnimationClip, string)> s_unheard = [];

    /// <summary>A walk without garbage over what lies after the one time and not after the other; both are in passes.</summary>
    /// <param name="withStart">also what lies just at the first time</param>
    public static Passed Between(AnimationClip clip, double from, double to, bool withStart, bool loops) =>
        new(clip, from, to, withStart, loops);

    /// <summary>Calls every component of the object that has the method, disabled ones too.</summary>
    public static void Call(SceneObject o, ClipEvent what, AnimationClip clip)
    {
        bool isHeard = false;
        // Count and destruction are read anew each round, because a called method may remove
        // components or destroy the object.
        for (int i = 0; i < o.ComponentCount && !o.IsDestroyed; i++)
        {
            Component c = o.GetComponentAt(i);
            if (MethodOf(c.GetType(), what.Method) is not { } method) continue;
            isHeard = true;
            ParameterInfo[] parameters = method.GetParameters();
            // Invoke wraps what the method itself throws, hence the inner exception; the second
            // catch takes arguments that do not convert. After either one the next component still
            // gets its call.
            try { method.Invoke(c, parameters.Length == 0 ? null : [Fit(what.Argument, parameters[0].ParameterType)]); }
            catch (TargetInvocationException e) { Log.Uncaught(e.InnerException!, c); }
            catch (Exception e) when (e is ArgumentException or FormatException or InvalidCastException) { Log.Uncaught(e, c); }
        }
        if (!isHeard && s_unheard.Add((clip, what.Method)))
            Log.Warning($"Clip \"{clip.Name}\": nobody on \"{o.Name}\" has the method \"{what.Method}\".");
    }

    private static object? Fit(object? argument, Type type)
    {
        // A missing argument becomes the parameter type's default, such as 0 for an int.
        if (argument is null) return type.IsValueType ? Activator.CreateInstance(type) : null;
        if (type.IsInstanceOfType(argument)) return argument;
        if (type.IsEnum) return argument is string name ? Enum.Parse(type, name) : Enum.ToObject(type, Convert.ToInt32(argument));
        return Convert.ChangeType(argument, type);
    }

    private static MethodInfo? MethodOf(Type type, string name)
    {
        if (s_methods.TryGetValue((type, name), out MethodInfo? found)) return found;
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Goes up class by class, since reflection on a derived type leaves out its bases' private
        // methods. The most derived match wins.
        for (Type? t = type; t is not null && found is null; t = t.BaseType)
            found = t.GetMember(name, MemberTypes.Method, own).Cast<MethodInfo>().FirstOrDefault(static m => m.GetParameters().Length <= 1);
        return s_methods[(type, name)] = found;
    }

    public ref struct Passed
    {
        private readonly ClipEvent[] _events;
        private readonly double _from, _to, _lastPass;
        private readonly float _length;
        private readonly bool _withStart;
        private double _pass;
        private int _next;

        public Passed(AnimationClip clip, double from, double to, bool withStart, bool loops)
        {
            _events = clip.Events;
            _from = from;
            _to = to;
            _withStart = withStart;
            _length = clip.Length;
            _pass = loops ? Math.Max(Math.Floor(from), Math.Floor(to) - MostPasses) : 0;
            _lastPass = loops ? Math.Floor(to) : 0;
        }

        public ClipEvent Current { get; private set; } = null!;

        public readonly Passed GetEnumerator() => this;

        public bool MoveNext()
        {
            for (; _pass <= _lastPass; _pass++, _next = 0)
                while (_next < _events.Length)
                {
                    ClipEvent what = _events[_next++];
                    // With an event at half of a looping clip and a walk from 0.9 to 2.1, passes
                    // 0, 1 and 2 give 0.5, 1.5 and 2.5; only 1.5 counts.
                    double at = _pass + (_length > 0 ? Math.Clamp(what.Time / _length, 0, 1) : 0);
                    // The first time is left out unless asked for, so an event on the border of
                    // two frames comes once. Nothing matches when time runs backwards.
                    if (at > _to || !(at > _from || (at == _from && _withStart))) continue;
                    Current = what;
                    return true;
                }
            return false;
        }
    }
}
