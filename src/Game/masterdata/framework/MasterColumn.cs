using System.Collections.Concurrent;
using System.Reflection;

namespace Vandrix;

/// <summary>A stored field of a row.</summary>
public sealed class MasterColumn
{
    private static readonly ConcurrentDictionary<Type, MasterColumn[]> s_all = [];

    private MasterColumn(FieldInfo field)
    {
        (Field, Rules) = (field, [.. field.GetCustomAttributes<ColumnRuleAttribute>()]);
        string[] words = field.Name.Split('_');
        JsonKey = Rule<JsonKeyAttribute>()?.Key ?? words[0]
            + string.Concat(words[1..].Select(static word => word.Length == 0 ? "" : char.ToUpperInvariant(word[0]) + word[1..]));
    }

    public FieldInfo Field { get; }
    public string Name => Field.Name;

    /// <summary>What the field is called in texts of the server: textName for text_name.</summary>
    public string JsonKey { get; }

    /// <summary>What the content tool checks, and how the source writes the values.</summary>
    public IReadOnlyList<ColumnRuleAttribute> Rules { get; }

    /// <summary>In the order of their declaration.</summary>
    public static MasterColumn[] Of(Type record) => s_all.GetOrAdd(record, static type =>
    [
        .. type.GetFields(BindingFlags.Instance | BindingFlags.Public)
        .Where(static field => !field.IsInitOnly && !field.IsDefined(typeof(NotInTemplateAttribute)))
                .OrderBy(static field => field.MetadataToken).Select(static field => new MasterColumn(field)),
    ]);

    public TRule? Rule<TRule>() where TRule : ColumnRuleAttribute => Rules.OfType<TRule>().FirstOrDefault();
}
