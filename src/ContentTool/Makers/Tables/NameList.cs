using System.Globalization;
using System.Reflection;

namespace Vandrix.ContentTool;

/// <summary>The names that a column writes in place of its values.</summary>
internal sealed class NameList
{
    private static readonly Dictionary<NamesAttribute, NameList> s_all = [];
    private readonly Dictionary<string, object> _values = new(StringComparer.OrdinalIgnoreCase);

    private NameList(NamesAttribute rule)
    {
        if (rule.List is null)
        {
            foreach (string pair in rule.Names.Split(',', StringSplitOptions.TrimEntries))
                _values.Add(pair[(pair.IndexOf(' ') + 1)..], int.Parse(pair[..pair.IndexOf(' ')], CultureInfo.InvariantCulture));
            return;
        }
        foreach (FieldInfo field in rule.List.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(field => field.Name.StartsWith(rule.Prefix, StringComparison.Ordinal)))
        {
            object value = field.GetRawConstantValue()!;
            // A row is called by a text itself, which can differ from the name of the constant that holds it.
            _values.Add(value as string ?? field.Name[rule.Prefix.Length..], value);
            if (field.IsDefined(typeof(NeededAttribute))) Needed.Add(value);
        }
        if (_values.Count == 0) throw new InvalidOperationException($"{rule.List.Name} has no name that begins with {rule.Prefix}.");
    }

    public IEnumerable<string> Names => _values.Keys;

    /// <summary>The values that a table with this list for its ids must have.</summary>
    public List<object> Needed { get; } = [];

    public static NameList Of(NamesAttribute rule)
    {
        lock (s_all) return s_all.TryGetValue(rule, out NameList? list) ? list : s_all[rule] = new NameList(rule);
    }

    public object? Find(string name) => _values.GetValueOrDefault(name);
    public string? NameOf(object value) => _values.FirstOrDefault(pair => pair.Value.Equals(value)).Key;
}
