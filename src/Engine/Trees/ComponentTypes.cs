/*
 * Maps class names to types. ReadNewAssemblies and Read fill s_index with the module and token of
 * each candidate under its simple name; Search resolves just the candidates of one name and
 * filters them by kind. The look-up of components also keeps its results in s_found. The look-ups
 * hold the lock on s_index while they read or fill these shared collections.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Runtime.Loader;

namespace Engine;

/// <summary>Classes of components and tables by their names, read from the assemblies' tables without loading a class.</summary>
internal static class ComponentTypes
{
    private static readonly AssemblyLoadContext s_context = AssemblyLoadContext.GetLoadContext(typeof(Component).Assembly)!;
    private static readonly string s_engine = typeof(Component).Assembly.GetName().Name!;
    private static readonly Dictionary<string, List<(Module Module, int Token)>> s_index = [];
    private static readonly Dictionary<string, Type> s_found = [];
    private static readonly Dictionary<string,
        Type>.AlternateLookup<ReadOnlySpan<char>> s_lookup = s_found.GetAlternateLookup<ReadOnlySpan<char>>();
    /// <summary>
    /// Also holds the assemblies that Read turned down, so that none is looked at twice.
    /// </summary>
    private static readonly HashSet<Assembly> s_known = [];

    /// <summary>The names of all classes that might be components, for hints.</summary>
    public static IEnumerable<string> Names => NamesOf(typeof(Component));

    /// <summary>
    /// Resolves candidates under every indexed name, which loads their classes; Search loads only
    /// those of the name it is given.
    /// </summary>
    public static IEnumerable<string> NamesOf(Type kind) =>
        s_index.Where(pair => pair.Value.Exists(t => IsUsable(Resolve(t), kind))).Select(static pair => pair.Key);

    /// <param name="name">with as much of the namespace in front as it takes</param>
    /// <exception cref="TreeException">no class is called so, or several are</exception>
    public static Type Find(ReadOnlySpan<char> name, int at)
    {
        lock (s_index)
        {
            if (s_lookup.TryGetValue(name, out Type? known)) return known;
            List<Type> fitting = Search(name, typeof(Component));
            if (fitting.Count == 0 && ReadNewAssemblies()) fitting = Search(name, typeof(Component));
            if (fitting.Count == 0) throw new TreeException(at, $"there is no component class {name}{NearestName.Hint(name, Names)}");
            // A class inside another one gives way to one that stands alone.
            if (fitting.Count > 1 && fitting.Count(static t => !t.IsNested) == 1) fitting.RemoveAll(static t => t.IsNested);
            // With A.Foo and B.Foo, the name Foo ends here and A.Foo decides. Nothing is kept for
            // a name that fails, so the next call searches again.
            if (fitting.Count > 1)
                throw new TreeException(at, $"{name} can be {string.Join(" or ", fitting.Select(FullName))}: write more of the name");
            return s_found[name.ToString()] = fitting[0];
        }
    }

    /// <summary>A class of another kind, by its whole name.</summary>
    public static Type? Find(string fullName, Type kind)
    {
        lock (s_index)
        {
            List<Type> fitting = Search(fullName, kind);
            if (fitting.Count == 0 && ReadNewAssemblies()) fitting = Search(fullName, kind);
            // Search also accepts endings: Ui.Button finds Engine.Ui.Button, which is dropped
            // here.
            return fitting.Find(t => FullName(t) == fullName);
        }
    }

    /// <summary>A class of another kind, by its name without the namespace.</summary>
    public static Type? FindByName(string name, Type kind)
    {
        lock (s_index)
        {
            // Reads first, not only after a miss. Of several matches, the one indexed first is
            // given.
            ReadNewAssemblies();
            return Search(name, kind).FirstOrDefault();
        }
    }

    public static string FullName(Type type) => type.FullName!.Replace('+', '.');

    private static List<Type> Search(ReadOnlySpan<char> name, Type kind)
    {
        int dot = name.LastIndexOf('.');
        var fitting = new List<Type>();
        if (!s_index.TryGetValue(name[(dot + 1)..].ToString(), out List<(Module, int)>? candidates)) return fitting;
        foreach ((Module, int) candidate in candidates)
        {
            Type type = Resolve(candidate);
            if (!IsUsable(type, kind)) continue;
            string full = FullName(type);
            // A partial name must begin at a dot. Ui.Button fits Engine.Ui.Button, as the
            // character before that ending is a dot; i.Button does not, as it is a U. The lengths
            // are compared first, so that a whole name never looks before its own start.
            if (dot >= 0 && !(full.AsSpan().EndsWith(name) && (full.Length == name.Length || full[^(name.Length + 1)] == '.'))) continue;
            fitting.Add(type);
        }
        return fitting;
    }

    private static Type Resolve((Module Module, int Token) entry) => entry.Module.ResolveType(entry.Token);
    private static bool IsUsable(Type type, Type kind) =>
        kind.IsAssignableFrom(type) && !type.IsAbstract && !type.ContainsGenericParameters;

    /// <summary>The engine and what is built on it.</summary>
    private static bool ReadNewAssemblies()
    {
        bool isNew = false;
        // Read runs for each newly known assembly, since |= does not short-circuit. With || those
        // after the first hit would be marked as known but never read.
        foreach (Assembly assembly in s_context.Assemblies)
            if (s_known.Add(assembly)) isNew |= Read(assembly);
        return isNew;
    }

    private static unsafe bool Read(Assembly assembly)
    {
        if (assembly.IsDynamic || assembly.GetName().Name is not { } name || name.StartsWith("System.", StringComparison.Ordinal))
            return false;
        if (!assembly.TryGetRawMetadata(out byte* blob, out int length)) return false;
        var reader = new MetadataReader(blob, length);
        // Only a direct reference counts. The engine does not refer to itself, so it is let in by
        // its name.
        if (name != s_engine && !References(reader, s_engine)) return false;
        foreach (TypeDefinitionHandle handle in reader.TypeDefinitions)
        {
            TypeDefinition type = reader.GetTypeDefinition(handle);
            // Interfaces have no base type, and static classes are abstract in metadata, so both
            // drop out here.
            if (type.BaseType.IsNil || (type.Attributes & (TypeAttributes.Abstract | TypeAttributes.Interface)) != 0) continue;
            string simple = reader.GetString(type.Name);
            // A backtick marks a generic class. One nested in a generic class may have none, and
            // is left to ContainsGenericParameters in IsUsable.
            if (simple[0] == '<' || simple.Contains('`')) continue;
            if (!s_index.TryGetValue(simple, out List<(Module, int)>? all)) s_index[simple] = all = [];
            all.Add((assembly.ManifestModule, MetadataTokens.GetToken(handle)));
        }
        return true;
    }

    private static bool References(MetadataReader reader, string name)
    {
        foreach (AssemblyReferenceHandle handle in reader.AssemblyReferences)
            if (reader.StringComparer.Equals(reader.GetAssemblyReference(handle).Name, name)) return true;
        return false;
    }
}
