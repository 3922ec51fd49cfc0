/*
 * Copies an object graph by reflection. Each call of Of starts with an empty m_copies, which ties
 * every source object to its copy, so shared references stay shared and cycles end. Copy returns
 * simple values as they are, refuses what belongs to the running game, and sends the rest to
 * CopyMap or CopyFields, which call Copy again for what they hold.
 */
using System.Collections;
using System.Reflection;

namespace Vandrix;

/// <summary>Copies plain data with everything it refers to.</summary>
internal sealed class DeepCopy
{
    private static readonly MethodInfo s_clone = typeof(object).GetMethod(
        "MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!;
    private readonly Dictionary<object, object> m_copies = new(ReferenceEqualityComparer.Instance);

    /// <exception cref="NotSupportedException">something in it belongs to the running game and cannot exist twice</exception>
    public static object? Of(object? source) => new DeepCopy().Copy(source);

    private object? Copy(object? source)
    {
        if (source is null or string or Type || source.GetType() is { IsPrimitive: true } or { IsEnum: true }) return source;
        if (source is EngineObject or Delegate or Stream)
            throw new NotSupportedException($"{source.GetType()} is no plain data: it cannot be copied.");
        if (m_copies.TryGetValue(source, out object? known)) return known;
        return source is IDictionary map ? CopyMap(map) : CopyFields(source);
    }

    /// <summary>Entries are put in anew: copied keys can have another hash.</summary>
    private object CopyMap(IDictionary source)
    {
        var copy = (IDictionary)Activator.CreateInstance(source.GetType())!;
        // Noted before the entries are copied, so that a map that contains itself finds this copy
        // instead of recursing without end.
        m_copies[source] = copy;
        foreach (DictionaryEntry entry in source) copy.Add(Copy(entry.Key)!, Copy(entry.Value));
        return copy;
    }

    private object CopyFields(object source)
    {
        object copy = s_clone.Invoke(source, null)!;
        if (!source.GetType().IsValueType) m_copies[source] = copy;
        if (copy is Array array)
        {
            if (!source.GetType().GetElementType()!.IsPrimitive) CopyElements(array);
            return copy;
        }
        // Reflection does not report a base class's private fields for the derived type, so each
        // level is asked for its own.
        for (Type? type = source.GetType(); type is not null; type = type.BaseType)
            foreach (FieldInfo field in type.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.FieldType.IsPrimitive) field.SetValue(copy, Copy(field.GetValue(copy)));
        return copy;
    }

    private void CopyElements(Array array)
    {
        var index = new int[array.Rank];
        for (int n = 0; n < array.Length; n++)
        {
            // Splits n into one index per axis, the last running fastest: in a 2 by 3 array, 5
            // gives 2, then rest 1 gives 1, so [1, 2].
            for (int axis = array.Rank - 1, rest = n; axis >= 0; rest /= array.GetLength(axis--))
                index[axis] = rest % array.GetLength(axis);
            array.SetValue(Copy(array.GetValue(index)), index);
        }
    }
}
