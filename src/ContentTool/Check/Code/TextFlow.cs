using System.Reflection;

namespace Vandrix.ContentTool;

/// <summary>A text that stands in the code, or one that begins so.</summary>
/// <param name="At">where it stands in the method's instructions</param>
internal sealed record CodeText(string Text, bool IsWhole, MethodBase Method, int At)
{
    public bool Fits(string name) => IsWhole ? name == Text : name.StartsWith(Text, StringComparison.Ordinal);
}

/// <summary>
/// Follows texts through an assembly, from where they stand to the parameters that they reach: through variables, fields, results and the
/// calls in between. It knows what a put-together text begins with.
/// </summary>
internal sealed class TextFlow
{
    private const BindingFlags All =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    /// <summary>What a place may hold: texts, and other places.</summary>
    private readonly Dictionary<object, HashSet<Source>> _sources = [];

    /// <param name="From">a <see cref="CodeText"/>, or the place that this one is filled from</param>
    /// <param name="IsWhole">no more is added to the text on this way</param>
    internal readonly record struct Source(object From, bool IsWhole = true);

    public TextFlow(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes())
            foreach (MethodBase method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
                if (method.GetMethodBody() is { } body)
                    new TextFlowOfMethod(method, body, Flow).Run();
    }

    /// <summary>The place that a parameter is, counted from 0 without the object itself.</summary>
    public static object Parameter(MethodBase method, int number) => (Definition(method), number);

    /// <summary>A generic method is one place for all types.</summary>
    public static (Module, int) Definition(MemberInfo member) => (member.Module, member.MetadataToken);

    /// <summary>Everything that can arrive there.</summary>
    public IEnumerable<CodeText> TextsAt(object place)
    {
        var seen = new HashSet<Source>();
        var open = new Stack<Source>([new Source(place)]);
        while (open.TryPop(out Source next))
        {
            if (!seen.Add(next)) continue;
            if (next.From is CodeText text) yield return text with { IsWhole = text.IsWhole && next.IsWhole };
            else if (_sources.TryGetValue(next.From, out HashSet<Source>? sources))
                foreach (Source source in sources) open.Push(source with { IsWhole = source.IsWhole && next.IsWhole });
        }
    }

    private void Flow(object place, IEnumerable<Source> sources)
    {
        if (!_sources.TryGetValue(place, out HashSet<Source>? known)) _sources[place] = known = [];
        known.UnionWith(sources);
    }
}
