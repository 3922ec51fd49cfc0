/*
 * Turns a path of one or two member names on a component class into a pair of delegates that carry
 * the value as a float. Of is the way in: it asks the shared table first, then finds the members
 * by reflection, checks their types and has Getter and Setter emit the IL. Both build on Read and
 * Write for a single access, and Convert brings the float back to the member's type. The emitted
 * code relies on the checks in Of, so the two must change together.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Engine;

/// <summary>Reads and writes a number inside a component by the member's name: "Alpha", "Color.A", "AnchoredPosition.X".</summary>
/// <remarks>PERF: reflection would box every value in every frame; this compiles a pair of small methods once per member.</remarks>
internal sealed class MemberAccess
{
    /// <summary>
    /// Keeps failures too, as null, so a name that does not fit is searched for once per class.
    /// </summary>
    private static readonly Dictionary<(Type, string), MemberAccess?> s_known = [];

    /// <summary>
    /// The component must be of the class that was given to Of, or derived from it, else the
    /// emitted cast throws.
    /// </summary>
    public required Func<Component, float> Get { get; init; }
    public required Action<Component, float> Set { get; init; }

    /// <summary>Null when the class has no such member, or when it holds no number or flag.</summary>
    public static MemberAccess? Of(Type component, string member)
    {
        if (s_known.TryGetValue((component, member), out MemberAccess? access)) return access;
        string[] names = member.Split('.');
        MemberInfo? whole = Find(component, names[0]);
        MemberInfo? part = names.Length == 2 && whole is not null ? Find(TypeOf(whole), names[1]) : null;
        MemberInfo? last = names.Length == 1 ? whole : part;
        // With two names the first must be a struct, because the emitted code works on the address
        // of a local copy. Three or more names leave last null, so the answer is null.
        if (names.Length <= 2 && last is not null && IsNumber(TypeOf(last)) && (part is null || TypeOf(whole!).IsValueType))
            access = new MemberAccess { Get = Getter(component, whole!, part), Set = Setter(component, whole!, part) };
        return s_known[(component, member)] = access;
    }

    private static MemberInfo? Find(Type type, string name)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Climbs class by class because reflection on a derived class leaves out the private
        // members of its bases. The nearest class wins, and in one class a property goes before a
        // field.
        for (Type? t = type; t is not null; t = t.BaseType)
        {
            if (t.GetProperty(name, Own) is { GetMethod: not null, SetMethod: not null } property) return property;
            if (t.GetField(name, Own) is { IsInitOnly: false } field) return field;
        }
        return null;
    }

    private static Type TypeOf(MemberInfo member) =>
        member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;

    /// <summary>
    /// The types that lie on the IL stack as a float or a 32-bit integer; an enum over byte or long
    /// is refused.
    /// </summary>
    private static bool IsNumber(Type type) =>
        type == typeof(float)
            || type == typeof(bool)
            || type == typeof(int)
            || (type.IsEnum && Enum.GetUnderlyingType(type) == typeof(int));

    private static Func<Component, float> Getter(Type component, MemberInfo whole, MemberInfo? part)
    {
        var method = new DynamicMethod(
            "Get " + whole.Name, typeof(float), [typeof(Component)], typeof(MemberAccess).Module, skipVisibility: true);
        ILGenerator il = method.GetILGenerator();
        il.Emit(OpCodes.Ldarg_0);
        il.Emit(OpCodes.Castclass, component);
        Read(il, whole);
        if (part is not null)
        {
            // A struct's member is reached through an address, so the value just read is parked in
            // a local first.
            LocalBuilder value = il.DeclareLocal(TypeOf(whole));
            il.Emit(OpCodes.Stloc, value);
            il.Emit(OpCodes.Ldloca, value);
            Read(il, part);
        }
        // Integers, enums and flags become floats here, a flag 0 or 1; a float passes unchanged.
        il.Emit(OpCodes.Conv_R4);
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Func<Component, float>>();
    }

    private static Action<Component, float> Setter(Type component, MemberInfo whole, MemberInfo? part)
    {
        var method = new DynamicMethod(
            "Set " + whole.Name, null, [typeof(Component), typeof(float)], typeof(MemberAccess).Module, skipVisibility: true);
        ILGenerator il = method.GetILGenerator();
        if (part is null)
        {
            il.Emit(OpCodes.Ldarg_0);
            il.Emit(OpCodes.Castclass, component);
            Convert(il, TypeOf(whole));
        }
        else
        {
            // For "Color.A" this copies Color, changes A in the copy and stores the whole copy
            // back, so the other parts keep their values and a property's setter runs.
            LocalBuilder value = il.DeclareLocal(TypeOf(whole));
            il.Emit(OpCodes.Ldarg_0);
            il.Emit(OpCodes.Castclass, component);
            Read(il, whole);
            il.Emit(OpCodes.Stloc, value);
            il.Emit(OpCodes.Ldloca, value);
            Convert(il, TypeOf(part));
            Write(il, part);
            il.Emit(OpCodes.Ldarg_0);
            il.Emit(OpCodes.Castclass, component);
            il.Emit(OpCodes.Ldloc, value);
        }
        Write(il, whole);
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<Component, float>>();
    }

    private static void Read(ILGenerator il, MemberInfo member)
    {
        if (member is FieldInfo field) il.Emit(OpCodes.Ldfld, field);
        else Call(il, ((PropertyInfo)member).GetMethod!);
    }

    private static void Write(ILGenerator il, MemberInfo member)
    {
        if (member is FieldInfo field) il.Emit(OpCodes.Stfld, field);
        else Call(il, ((PropertyInfo)member).SetMethod!);
    }

    /// <summary>
    /// Callvirt reaches an overridden property of a class; a struct's accessor is called directly
    /// on its address.
    /// </summary>
    private static void Call(ILGenerator il, MethodInfo method) =>
        il.Emit(method.DeclaringType!.IsValueType ? OpCodes.Call : OpCodes.Callvirt, method);

    /// <summary>The second argument as a number, flag or enum's member.</summary>
    private static void Convert(ILGenerator il, Type type)
    {
        il.Emit(OpCodes.Ldarg_1);
        if (type == typeof(float)) return;
        if (type == typeof(bool))
        {
            // Above 0.5 is true, so 0.5 itself gives false.
            il.Emit(OpCodes.Ldc_R4, 0.5f);
            il.Emit(OpCodes.Cgt);
            return;
        }
        // Rounds to the nearest whole number and halves to the even one: 2.5 gives 2, 3.5 gives 4.
        il.Emit(OpCodes.Call, typeof(MathF).GetMethod(nameof(MathF.Round), [typeof(float)])!);
        il.Emit(OpCodes.Conv_I4);
    }
}
