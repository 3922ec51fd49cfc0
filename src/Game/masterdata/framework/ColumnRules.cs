namespace Vandrix;

/// <summary>
/// Rules that stand on the fields of a row. They say how the source in content/tables writes the values, and what the content
/// tool checks. The game itself does not look at them.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class ColumnRuleAttribute : Attribute;

/// <summary>No two rows have the same value; where several fields bear the mark, not all of them together.</summary>
public sealed class IdAttribute : ColumnRuleAttribute;

/// <summary>The source writes names in place of numbers.</summary>
public class NamesAttribute : ColumnRuleAttribute
{
    /// <param name="list">an enumeration, or a class with constants</param>
    /// <param name="prefix">what the names of this field begin with and the source leaves out</param>
    public NamesAttribute(Type list, string prefix = "") => (List, Prefix) = (list, prefix);

    /// <param name="names">"10 attacker, 20 defender"</param>
    public NamesAttribute(string names) => Names = names;

    public Type? List { get; }
    public string Prefix { get; } = "";
    public string Names { get; } = "";
}

/// <summary>A number that is 1 for yes.</summary>
public sealed class FlagAttribute() : NamesAttribute("0 no, 1 yes");

/// <summary>A row of another table, which the source calls by its name: what stands in the column "row" there, or else its id.</summary>
public sealed class RowOfAttribute(Type record) : ColumnRuleAttribute
{
    public Type Record => record;
}

/// <summary>A text of a group, by its name.</summary>
public sealed class TextOfAttribute(TEXT_GROUP_INDEX group) : ColumnRuleAttribute
{
    public TEXT_GROUP_INDEX Group => group;
}

/// <summary>A date on the clock of the server, written as 2026-04-01 12:00 and held as ticks.</summary>
public sealed class DateAttribute : ColumnRuleAttribute;

/// <summary>
/// Names by which the game asks its loader for what a row stands for. "{file}" is the value of a field, "{id:00}" one with two digits,
/// "{hero_id.file}" a field of the row that another one names; "|" parts names of which one is enough. An empty text names nothing.
/// </summary>
public sealed class AssetAttribute(params string[] names) : ColumnRuleAttribute
{
    public IReadOnlyList<string> Names => names;
}

/// <summary>Both ends are allowed, and so are the values that code needs.</summary>
public sealed class BetweenAttribute(double min, double max) : ColumnRuleAttribute
{
    public double Min => min;
    public double Max => max;
}

/// <summary>Each row has a greater value than the one above it.</summary>
public sealed class AscendingAttribute : ColumnRuleAttribute;

/// <summary>Rows with the same value stand together.</summary>
public sealed class GroupedAttribute : ColumnRuleAttribute;

/// <summary>Code asks for rows with these values and cannot do without them.</summary>
public sealed class NeededAttribute(params object[] values) : ColumnRuleAttribute
{
    public IReadOnlyList<object> Values => values;
}

/// <summary>What the field is called in texts of the server, where that is not its own name.</summary>
public sealed class JsonKeyAttribute(string key) : ColumnRuleAttribute
{
    public string Key => key;
}

/// <summary>On a table that loads an asset for each of several things: the names of its sources begin with that of the table.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ManyAssetsAttribute : Attribute;
