/*
 * Builds filled objects by reflection, so that windows can be opened without a handwritten sample
 * for each class. Make hands the type to Value, which settles simple types at once and otherwise
 * calls itself for constructor parameters, fields and properties, while Fill does the same for
 * list entries. Strings and numbers are chosen by the name of the member they are for. The
 * isSecond flag selects between the two sets of contents throughout.
 */
using System.Collections;
using System.Linq.Expressions;
using System.Reflection;
using Main.Windows;
using Network.WebSocket;
using Protocol;

namespace Servers.Tests.Clients;

/// <summary>
/// Inside a <see cref="Client"/>: something sensible of any class, for what windows are opened with. There are two of each.
/// </summary>
internal sealed class Samples(bool isSecond)
{
    /// <summary>
    /// Bounds the recursion, so a class that contains itself ends in null. Strings, numbers and
    /// other simple values are settled before the depth is checked, and are still filled in at
    /// depth 0.
    /// </summary>
    private const int Depth = 5;

    public T Make<T>() => (T)Make(typeof(T))!;

    public object? Make(Type type) => Value(type, "", Depth);

    private object? Value(Type type, string name, int depth)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return Value(inner, name, depth);
        // Has to precede the check for interfaces below, which would answer null.
        if (type == typeof(IPromotionalPopUpViewModel))
            return isSecond ? MockPromotionalPopUpViewModel.Create4() : MockPromotionalPopUpViewModel.Create2();
        if (type == typeof(string)) return Words(name);
        if (type == typeof(bool)) return !isSecond;
        if (type == typeof(DateTime)) return ServerDateTime.Now().AddHours(isSecond ? 1 : 3);
        // Takes the second value for the first set and the third for the second, or the last if
        // there are fewer. With two values both sets get the same one, as Math.Min(2, 1) is 1.
        if (type.IsEnum) return Enum.GetValues(type).GetValue(Math.Min(isSecond ? 2 : 1, Enum.GetValues(type).Length - 1));
        // Number goes by the member's name and the first match wins: a heroId becomes 1010 or
        // 1020, a plain count 3 or 1. The result must fit the type, or the conversion throws.
        if (type.IsPrimitive) return Convert.ChangeType(Number(name), type, System.Globalization.CultureInfo.InvariantCulture);
        if (type.IsAssignableTo(typeof(Delegate))) return Nothing(type);
        if (depth == 0 || type.IsInterface || type.IsAbstract || type.IsAssignableTo(typeof(EngineObject))) return null;
        if (type.IsArray) return null;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)) return Fill(type, name, depth);
        ConstructorInfo[] ways = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        // Takes the constructor with the most parameters, leaving out those that want an object of
        // the same type, as a record's copy constructor does; they would only ask for another
        // sample. A struct without a declared constructor has none here and is created by the
        // Activator.
        ConstructorInfo? way = ways.Where(way => !way.GetParameters().Any(parameter => parameter.ParameterType == type))
            .MaxBy(static way => way.GetParameters().Length);
        object made = way is null
            ? Activator.CreateInstance(type)!
            : way.Invoke([.. way.GetParameters().Select(parameter => Value(parameter.ParameterType, parameter.Name ?? "", depth - 1))]);
        // Value types keep what their constructor gave them; other objects have their public
        // writable fields set as well.
        foreach (FieldInfo field in type.IsValueType ? [] : type.GetFields().Where(static field => !field.IsStatic && !field.IsInitOnly))
            field.SetValue(made, Value(field.FieldType, field.Name, depth - 1));
        if (made is not Record) return made;
        foreach (PropertyInfo field in type.GetProperties())
        {
            // A list property without a setter is filled in place, since the object already owns
            // the list.
            if (field.CanWrite) field.SetValue(made, Value(field.PropertyType, field.Name, depth - 1));
            else if (field.GetValue(made) is IList list) Fill(list, field.PropertyType.GetGenericArguments()[0], field.Name, depth - 1);
        }
        return made;
    }

    private IList Fill(Type type, string name, int depth)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        // A list uses up a level of its own: for an object made at depth 5, a settable list is
        // made at 4 and its entries at 3.
        Fill(list, type.GetGenericArguments()[0], name, depth - 1);
        return list;
    }

    private void Fill(IList list, Type entry, string name, int depth)
    {
        // Entries that come out as null are left out, so a list of interfaces, or of classes at
        // depth 0, stays empty.
        for (int i = 0; i < (isSecond ? 1 : 3); i++)
            if (Value(entry, name, depth) is { } value) list.Add(value);
    }

    private string Words(string name) =>
        name.Contains("url", StringComparison.OrdinalIgnoreCase) ? "" : isSecond ? "Sand" : "Harbour lights";

    /// <summary>Ids are of what exists.</summary>
    private int Number(string name) => name.ToUpperInvariant() switch
    {
        var id when id.Contains("HERO", StringComparison.Ordinal) => isSecond ? 1020 : 1010,
        var id when id.Contains("CARD", StringComparison.Ordinal) => isSecond ? 100002 : 100001,
        var id when id.Contains("REWARD", StringComparison.Ordinal) => isSecond ? 21 : 12,
        _ => isSecond ? 1 : 3,
    };

    private static Delegate Nothing(Type type)
    {
        // Compiles a delegate of exactly this type that ignores its arguments and returns the
        // default: an Action does nothing, a Func of bool says false.
        MethodInfo call = type.GetMethod("Invoke")!;
        ParameterExpression[] parameters =
            [.. call.GetParameters().Select(static parameter => Expression.Parameter(parameter.ParameterType))];
        return Expression.Lambda(type, Expression.Default(call.ReturnType), parameters).Compile();
    }
}
