/*
 * Turns the text of a field's value into an object of the field's type. Read picks the reader by
 * type and calls itself for list entries, record parts and nullable types; engine objects are left
 * to the ITreeReferences. Change follows a path into an existing value, sets the last part and
 * hands each changed owner back up, so callers must store what it returns. Bad input ends in a
 * TreeException with its place in the file.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>Reads the values of fields as the fields' types want them.</summary>
internal sealed class TreeValues(ITreeReferences references)
{
    /// <summary>
    /// Limits the index in a path, because ChangeEntry makes a list long enough to reach it.
    /// </summary>
    private const int MaxEntries = 10_000;

    /// <param name="at">the value's place in the file, for messages</param>
    public object? Read(Type type, ReadOnlySpan<char> text, int at)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return text is "none" ? null : Read(inner, text, at);
        if (typeof(EngineObject).IsAssignableFrom(type)) return references.Find(type, text, at);
        // Must stand before the switch, since an enum's type code is that of its underlying
        // number.
        if (type.IsEnum) return ReadEnum(type, text, at);
        switch (Type.GetTypeCode(type))
        {
            // Strings leave before the check for `none` below, so a string field gets that word as
            // its text.
            case TypeCode.String: return ReadText(text, at);
            case TypeCode.Boolean:
                return text is "true" ? true : text is "false" ? false : throw new TreeException(at, $"true or false, not {text}");
            case TypeCode.Single: return Number(text, at);
            case TypeCode.Object: break;
            default: return ReadNumber(type, text, at);
        }
        if (type == typeof(Color))
            return Color.TryParse(text, out Color color)
                ? color
                : throw new TreeException(at, $"a colour is written #RRGGBB or #RRGGBBAA, not {text}");
        if (type == typeof(Vector2)) return new Vector2(Numbers(text, at, 2));
        if (type == typeof(Vector3)) return new Vector3(Numbers(text, at, 3));
        if (type == typeof(Vector4)) return new Vector4(Numbers(text, at, 4));
        // A rotation is written as three Euler angles, not as four components.
        if (type == typeof(Quaternion)) return Maths.Euler(new Vector3(Numbers(text, at, 3)));
        if (type == typeof(LayerMask)) return ReadLayers(text, at);
        if (text is "none" && !type.IsValueType) return null;
        if (type == typeof(AnimationCurve)) return TreeCurves.ReadCurve(text, at);
        if (type == typeof(Gradient)) return TreeCurves.ReadGradient(text, at);
        if (type == typeof(MinMaxCurve)) return TreeCurves.ReadRange(text, at);
        return TemplateMember.ElementOf(type) is { } element ? ReadList(type, element, text, at) : ReadRecord(type, text, at);
    }

    /// <summary>Sets what a path such as `entries[2].Id` means and gives the changed owner back.</summary>
    /// <param name="path">begins with a dot or an index</param>
    public object Change(Type type, object? owner, ReadOnlySpan<char> path, int pathAt, ReadOnlySpan<char> value, int at)
    {
        if (path[0] == '[') return ChangeEntry(type, (IList?)owner, path, pathAt, value, at);
        ReadOnlySpan<char> name = path[1..];
        int end = name.IndexOfAny('.', '[');
        if (end >= 0) name = name[..end];
        TemplateMember member = ComponentClass.Of(type).Find(name)
            ?? throw new TreeException(pathAt + 1,
                $"{type.Name} has no field {name}{NearestName.Hint(name, ComponentClass.Of(type).Names)}");
        // A record that is still null is made here, so a path can set a part of something that had
        // no value yet.
        owner ??= Create(type, pathAt);
        ReadOnlySpan<char> rest = path[(name.Length + 1)..];
        // The member's value is fetched, changed and set again, because Change may return a new
        // list or a newly made record. For the path `.a.b` at 10, the rest `.b` begins at 12.
        member.Set(owner, rest.Length == 0 ? Read(member.Type, value, at) : Change(member.Type, member.Get(owner), rest, pathAt + 1 + name.Length, value, at));
        return owner;
    }

    public static float Number(ReadOnlySpan<char> text, int at) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw new TreeException(at, $"\"{text}\" is no number");

    private IList ChangeEntry(Type type, IList? list, ReadOnlySpan<char> path, int pathAt, ReadOnlySpan<char> value, int at)
    {
        Type element = TemplateMember.ElementOf(type) ?? throw new TreeException(pathAt, $"{type.Name} is no list");
        // In `[2].Id` the bracket closes at 2, the index is 2 and the rest is `.Id`.
        // NumberStyles.None allows digits only, so signs and spaces are refused.
        int close = path.IndexOf(']');
        if (close < 0
            || !int.TryParse(path[1..close], NumberStyles.None, CultureInfo.InvariantCulture, out int index)
            || index >= MaxEntries)
            throw new TreeException(pathAt, "an entry is written [0], [1] and so on");
        ReadOnlySpan<char> rest = path[(close + 1)..];
        if (rest.Length > 0 && rest[0] is not ('.' or '[')) throw new TreeException(pathAt + close + 1, "a dot is missing");
        int count = list?.Count ?? 0;
        // A list that is too short is copied into a longer one: with 2 entries and index 4 the new
        // one has 5, of which 2, 3 and 4 start out as Empty makes them. A list that is long enough
        // is changed in place.
        if (list is null || index >= count)
        {
            IList longer = NewList(type, element, Math.Max(count, index + 1));
            for (int i = 0; i < longer.Count; i++) longer[i] = i < count ? list![i] : Empty(element);
            list = longer;
        }
        list[index] = rest.Length == 0 ? Read(element, value, at) : Change(element, list[index], rest, pathAt + close + 1, value, at);
        return list;
    }

    private IList ReadList(Type type, Type element, ReadOnlySpan<char> text, int at)
    {
        // Collected first, because the number of entries must be known before an array can be
        // made.
        var read = new List<object?>();
        if (text[0] != '[') read.Add(Read(element, text, at));           // a list of one
        else for (var items = new TreeItems(text, at, '['); items.Next(out ReadOnlySpan<char> item, out int itemAt);)
            read.Add(Read(element, item, itemAt));
        IList list = NewList(type, element, read.Count);
        for (int i = 0; i < read.Count; i++) list[i] = read[i];
        return list;
    }

    private static IList NewList(Type type, Type element, int count)
    {
        // The array also fills other list types through their constructor, so that they have count
        // entries that can be set by index.
        var array = Array.CreateInstance(element, count);
        return type.IsArray ? array : (IList)Activator.CreateInstance(type, array)!;
    }

    /// <summary>`(1 2 3)` in the order of the constructor or the fields, or `(Id=1 Name="x")`.</summary>
    private object ReadRecord(Type type, ReadOnlySpan<char> text, int at)
    {
        // A first pass counts the parts and the named ones, since that decides how the record is
        // made. The later passes need a fresh TreeItems, as one only moves forward.
        int count = 0, equals = 0;
        for (var items = new TreeItems(text, at, '('); items.Next(out ReadOnlySpan<char> item, out _); count++)
            if (TreeParser.EqualsIn(item) > 0) equals++;
        // Matches by the number of parameters, not by their types, and only when no part is named.
        // An empty `()` goes on to Create.
        if (equals == 0 && count > 0 && Array.Find(type.GetConstructors(), c => c.GetParameters().Length == count) is { } constructor)
            return constructor.Invoke(ReadArguments(constructor.GetParameters(), new TreeItems(text, at, '(')));
        object record = Create(type, at);
        TemplateMember[] members = TemplateMember.Of(type);
        // Fewer parts than members are allowed; the remaining members keep what Create gave them.
        if (equals == 0 && count > members.Length) throw new TreeException(at, $"{type.Name} has {members.Length} parts");
        var parts = new TreeItems(text, at, '(');
        for (int i = 0; parts.Next(out ReadOnlySpan<char> part, out int partAt); i++)
        {
            int split = TreeParser.EqualsIn(part);
            if (split < 0 && equals > 0) throw new TreeException(partAt, "name all parts or none");
            // Unnamed parts fill the members in order. A named part becomes a path with a dot in
            // front, hence partAt - 1 for its place; it may go deeper, as in `Pos.X=1`. Change
            // returns the same record here, so its result is not needed.
            if (split < 0) members[i].Set(record, Read(members[i].Type, part, partAt));
            else Change(type, record, $".{part[..split]}", partAt - 1, part[(split + 1)..], partAt + split + 1);
        }
        return record;
    }

    /// <summary>
    /// The caller has chosen a constructor with as many parameters as there are items, so each slot
    /// is filled.
    /// </summary>
    private object?[] ReadArguments(ParameterInfo[] parameters, TreeItems items)
    {
        var arguments = new object?[parameters.Length];
        for (int i = 0; items.Next(out ReadOnlySpan<char> item, out int at); i++)
            arguments[i] = Read(parameters[i].ParameterType, item, at);
        return arguments;
    }

    private static object Create(Type type, int at)
    {
        // The true lets a constructor without parameters be used even when it is not public.
        try { return Activator.CreateInstance(type, true)!; }
        catch (MissingMethodException) { throw new TreeException(at, $"{type.Name} cannot be written this way"); }
    }

    /// <summary>What a new entry holds before its own lines come.</summary>
    private static object? Empty(Type element) =>
        element.IsValueType || element.IsDefined(typeof(TemplateRecordAttribute), true)
            ? Activator.CreateInstance(element, true)
            : element == typeof(string) ? "" : null;

    private static string ReadText(ReadOnlySpan<char> text, int at)
    {
        // A field line's value reaches to the end of its code, so `Title = Hello World` arrives
        // here whole and is refused.
        if (text[0] != '"' && text.Contains(' ')) throw new TreeException(at, "a text with spaces needs quotes");
        return TreeText.Unquote(text, at);
    }

    private static object ReadEnum(Type type, ReadOnlySpan<char> text, int at)
    {
        long bits = 0;
        foreach (Range part in text.Split('|'))
        {
            ReadOnlySpan<char> name = text[part];
            // Enum.TryParse alone would also take numbers, comma lists and surrounding spaces;
            // these checks leave only names, joined by `|`.
            if (name.Length == 0
                || char.IsDigit(name[0])
                || name[0] is '-' or '+'
                || name.ContainsAny(", ")
                || !Enum.TryParse(type, name, out object? value))
                throw new TreeException(at, $"{type.Name} has no {name}{NearestName.Hint(name, Enum.GetNames(type))}");
            bits |= Convert.ToInt64(value, CultureInfo.InvariantCulture);
        }
        return Enum.ToObject(type, bits);
    }

    private static LayerMask ReadLayers(ReadOnlySpan<char> text, int at)
    {
        // Each named layer sets the bit of its number: layers 3 and 5 give 8 + 32 = 40.
        int bits = 0;
        foreach (string name in TreeText.Unquote(text, at).Split('|'))
            bits |= LayerMask.NameToLayer(name) is >= 0 and int layer
                ? 1 << layer
                : throw new TreeException(at, $"there is no layer {name}{NearestName.Hint(name, LayerMask.Names)}");
        return new LayerMask(bits);
    }

    private static object ReadNumber(Type type, ReadOnlySpan<char> text, int at)
    {
        // ChangeType tells the two mistakes apart: `1.5` for an int is a wrong format, 300 for a
        // byte is out of range.
        try { return Convert.ChangeType(text.ToString(), type, CultureInfo.InvariantCulture); }
        catch (FormatException) { throw new TreeException(at, $"\"{text}\" is no {(type == typeof(double) ? "" : "whole ")}number"); }
        catch (OverflowException) { throw new TreeException(at, $"{text} is out of range"); }
    }

    private static float[] Numbers(ReadOnlySpan<char> text, int at, int count)
    {
        var numbers = new float[count];
        int found = 0;
        // Surplus items are counted but not stored, so `(1 2 3)` for a Vector2 ends with found at
        // 3 and fails below instead of overrunning the array.
        for (var items = new TreeItems(text, at, '('); items.Next(out ReadOnlySpan<char> item, out int itemAt); found++)
            if (found < count) numbers[found] = Number(item, itemAt);
        return found == count ? numbers : throw new TreeException(at, $"{count} numbers in round brackets");
    }
}

/// <summary>Finds what a field that holds an engine object names.</summary>
internal interface ITreeReferences
{
    /// <summary>
    /// Read calls this before its own check for `none`, so an implementation receives that word
    /// like any other text.
    /// </summary>
    EngineObject? Find(Type type, ReadOnlySpan<char> text, int at);
}
