/*
 * Walks once through the IL bytes of a method and keeps, for each value on the evaluation stack,
 * the set of sources it may come from. Run reads an opcode, Step reads its operand and picks a
 * handler, and the handlers push and take sets and call flow when a value reaches a parameter,
 * variable, field, array or the method's result. Jumps are not followed: a stack that is not empty
 * at a jump is kept in _atTargets and merged when the pass gets to the target. The fields hold the
 * state of one pass, so a second Run on the same object does nothing.
 */
using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using static Vandrix.ContentTool.TextFlow;

namespace Vandrix.ContentTool;

/// <summary>Goes through a method's instructions once, with what each value on the stack may hold.</summary>
internal sealed class TextFlowOfMethod(MethodBase method, MethodBody body, Action<object, IEnumerable<Source>> flow)
{
    /// <summary>
    /// OpCode.Value is a signed short, so two-byte codes are negative. The cast to ushort makes the
    /// bytes FE 01 the key 0xFE01, as Run builds it.
    /// </summary>
    private static readonly Dictionary<int, OpCode> s_codes = typeof(OpCodes).GetFields()
        .Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => (int)(ushort)code.Value);

    /// <summary>Parameters that tell a method to load what ships with the program. Who passes false gets it from a bundle.</summary>
    private static readonly string[] s_builtInFlags = ["aIsLocalResource", "isBuiltIn"];

    /// <summary>A value that is no text.</summary>
    private static readonly Source[] s_nothing = [];

    /// <summary>
    /// Call compares with this array by reference, so it recognises a zero or false that was loaded
    /// directly or copied by dup. A union of two paths is a new array and no longer matches.
    /// </summary>
    private static readonly Source[] s_false = [new Source(false)];

    private readonly byte[] _code = body.GetILAsByteArray()!;
    private readonly Type[]? _typeArguments = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
    private readonly Type[]? _methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;

    /// <summary>What lies on the stack where the code jumps to in the middle of an expression.</summary>
    private readonly Dictionary<int, Source[][]> _atTargets = [];
    private List<Source[]> _stack = [];

    /// <summary>What the text begins with that is being put together.</summary>
    private Source[]? _begun;
    /// <summary>
    /// Offset of the next unread byte. After Operand it is the start of the next instruction, from
    /// which IL counts jump distances.
    /// </summary>
    private int _at;

    public void Run()
    {
        while (_at < _code.Length)
        {
            int start = _at;
            if (_atTargets.TryGetValue(start, out Source[][]? waiting)) _stack = Merge(_stack, waiting);
            int number = _code[_at++];
            if (number == 0xFE) number = 0xFE00 | _code[_at++];
            OpCode code = s_codes[number];
            Step(code, start);
        }
    }

    /// <summary>
    /// Several jumps may lead to one target, so an earlier stack is merged, not replaced. What is
    /// kept for a target further back stays unused, as the pass does not return.
    /// </summary>
    private void KeepFor(int target) =>
        _atTargets[target] = _atTargets.TryGetValue(target, out Source[][]? waiting) ? [.. Merge(_stack, waiting)] : [.. _stack];

    /// <summary>
    /// Unites the sources place by place if both stacks are equally high; otherwise the kept one
    /// wins, as after an unconditional jump, where Step has emptied the stack. For flag ? "a" : "b"
    /// one branch keeps its text for the join, the other arrives with its own, and one place then
    /// holds both.
    /// </summary>
    private static List<Source[]> Merge(List<Source[]> stack, Source[][] waiting) =>
        stack.Count == waiting.Length ? [.. stack.Zip(waiting, static (a, b) => a.Union(b).ToArray())] : [.. waiting];

    private void Step(OpCode code, int start)
    {
        // Moves _at behind the operand, so it has to run exactly once for each instruction, and
        // before a jump target is worked out.
        int operand = Operand(code);
        switch (code.OperandType)
        {
            case OperandType.InlineString:
                Push([new Source(new CodeText(method.Module.ResolveString(operand), true, method, start))]);
                return;
            case OperandType.InlineMethod when code != OpCodes.Ldftn && code != OpCodes.Ldvirtftn:
                Call(method.Module.ResolveMethod(operand, _typeArguments, _methodArguments)!, code == OpCodes.Newobj);
                return;
            case OperandType.InlineField:
                Field(code, Definition(method.Module.ResolveField(operand, _typeArguments, _methodArguments)!));
                return;
            case OperandType.InlineBrTarget or OperandType.ShortInlineBrTarget:
                // The condition or the compared values are gone when the jump happens. A br.s at
                // 10 with operand 5 ends at 12 and leads to 17.
                Take(Pops(code.StackBehaviourPop));
                if (_stack.Count > 0) KeepFor(_at + operand);
                break;
            default:
                if (!Variable(code, operand)) Other(code);
                break;
        }
        // What follows can be reached only by a jump, so it starts with nothing but what was kept
        // for it.
        if (code.FlowControl is FlowControl.Branch or FlowControl.Return or FlowControl.Throw) _stack = [];
    }

    /// <returns>whether the instruction concerns a parameter or a variable</returns>
    private bool Variable(OpCode code, int operand)
    {
        string name = code.Name!;
        if (!name.StartsWith("ldloc", StringComparison.Ordinal) && !name.StartsWith("stloc", StringComparison.Ordinal)
            && !name.StartsWith("ldarg", StringComparison.Ordinal) && !name.StartsWith("starg", StringComparison.Ordinal))
            return false;
        // ldloc.1 has its number in the name, ldloc.s in the operand.
        int number = char.IsDigit(name[^1]) ? name[^1] - '0' : operand;
        // The tuple is equal by value, so loads and stores of one variable meet. Argument 0 of an
        // instance method is "this", so ldarg.1 is parameter 0 there and ldarg.0 gives -1.
        object place = name[2..5] == "loc" ? (Definition(method), "variable", number) : Parameter(method, number - (method.IsStatic ? 0 : 1));
        if (name[0] == 'l') Push([new Source(place)]);
        else flow(place, Take());
        return true;
    }

    private void Field(OpCode code, object field)
    {
        if (code == OpCodes.Stfld || code == OpCodes.Stsfld) flow(field, Take());
        // This takes the object: stfld has it below the value and ldfld has it alone, while static
        // fields have none.
        if (code.StackBehaviourPop is not StackBehaviour.Pop0 and not StackBehaviour.Pop1) Take();
        if (code.StackBehaviourPush != StackBehaviour.Push0) Push([new Source(field)]);
    }

    private void Call(MethodBase called, bool isNew)
    {
        ParameterInfo[] parameters = called.GetParameters();
        var arguments = new Source[parameters.Length][];
        // The last argument lies on top. Below the first lies the instance, except for static
        // calls and for newobj, which creates it.
        for (int i = arguments.Length - 1; i >= 0; i--) arguments[i] = Take();
        if (!called.IsStatic && !isNew) Take();
        // One such flag that is plainly false keeps all arguments of the call out of the flow; the
        // result is still pushed.
        bool isFromBundle = parameters.Any(parameter => s_builtInFlags.Contains(parameter.Name) && arguments[parameter.Position] == s_false);
        for (int i = 0; i < arguments.Length && !isFromBundle; i++) flow(Parameter(called, i), arguments[i]);
        if (called.DeclaringType == typeof(DefaultInterpolatedStringHandler)) PutTogether(called, arguments);
        if (isNew) Push(s_nothing);
        else if (called is MethodInfo { ReturnType: var result } && result != typeof(void)) Push(ResultOf(called, arguments));
    }

    /// <summary>The compiler makes such calls of a text with values in it.</summary>
    private void PutTogether(MethodBase called, Source[][] arguments)
    {
        // A constructor starts a new text, and only the first Append sets its beginning:
        // $"a/{x}.png" begins with "a/".
        if (called.IsConstructor) _begun = null;
        else if (called.Name.StartsWith("Append", StringComparison.Ordinal)) _begun ??= arguments[0];
    }

    /// <summary>
    /// Of a joined text only the beginning is known, so it is marked as not whole. Calls without a
    /// case of their own give the called method as source; the returns of that method flow into the
    /// same definition, which links the two.
    /// </summary>
    private Source[] ResultOf(MethodBase called, Source[][] arguments) => (called.DeclaringType, called.Name) switch
    {
        (var type, nameof(string.Concat)) when type == typeof(string) => Beginning(arguments[0]),
        (var type, nameof(string.Create)) when type == typeof(string) => Beginning(_begun),
        (var type, _) when type == typeof(DefaultInterpolatedStringHandler) => Beginning(_begun),
        (var type, _) when type == typeof(FormattableStringFactory) => [.. arguments[0].Select(BeforeBrace)],
        (var type, _) when type == typeof(FormattableString) && called.IsStatic => arguments[0],
        _ => [new Source(Definition(called))],
    };

    /// <summary>
    /// "cards/{0}.png" becomes "cards/"; a source that is no literal text stays as it is.
    /// </summary>
    private static Source BeforeBrace(Source format) =>
        format.From is CodeText text ? new Source(text with { Text = text.Text.Split('{')[0], IsWhole = false }) : format;

    private static Source[] Beginning(Source[]? first) =>
        first is null ? s_nothing : Array.ConvertAll(first, static source => source with { IsWhole = false });

    private void Other(OpCode code)
    {
        if (code == OpCodes.Ret)
        {
            if (_stack.Count > 0) flow(Definition(method), Take());
        }
        else if (code == OpCodes.Dup) Push(_stack.Count > 0 ? _stack[^1] : s_nothing);
        else if (code == OpCodes.Ldc_I4_0) Push(s_false);
        else if (code == OpCodes.Newarr)
        {
            Take();
            // A new object equals only itself, so each newarr is a place of its own.
            Push([new Source(new object())]);
        }
        else if (code == OpCodes.Stelem_Ref)
        {
            Source[] value = Take();
            Take();
            foreach (Source array in Take()) flow(array.From, value);
        }
        else if (code == OpCodes.Ldelem_Ref)
        {
            Take();                                     // an array stands for all that lies in it
        }
        else if (code != OpCodes.Castclass)
        {
            // castclass is left out above, so a cast value keeps its sources. For the rest only
            // the height of the stack matters.
            Take(Pops(code.StackBehaviourPop));
            for (int i = Pushes(code.StackBehaviourPush); i > 0; i--) Push(s_nothing);
        }
    }

    private void Push(Source[] value) => _stack.Add(value);

    private Source[] Take()
    {
        // A catch block starts with an exception that nothing here has pushed, so an empty stack
        // gives no sources instead of failing.
        if (_stack.Count == 0) return s_nothing;
        Source[] value = _stack[^1];
        _stack.RemoveAt(_stack.Count - 1);
        return value;
    }

    private void Take(int count)
    {
        for (; count > 0; count--) Take();
    }

    private int Operand(OpCode code)
    {
        ReadOnlySpan<byte> rest = _code.AsSpan(_at);
        switch (code.OperandType)
        {
            case OperandType.InlineNone: return 0;
            case OperandType.ShortInlineBrTarget: _at++; return (sbyte)rest[0];
            case OperandType.ShortInlineI or OperandType.ShortInlineVar: _at++; return rest[0];
            case OperandType.InlineVar: _at += 2; return BinaryPrimitives.ReadUInt16LittleEndian(rest);
            case OperandType.InlineI8 or OperandType.InlineR: _at += 8; return 0;
            // A count and that many distances of four bytes: three cases take 16 bytes.
            case OperandType.InlineSwitch: _at += 4 + 4 * BinaryPrimitives.ReadInt32LittleEndian(rest); return 0;
            default: _at += 4; return BinaryPrimitives.ReadInt32LittleEndian(rest);
        }
    }

    /// <summary>"Popref_popi_popi" takes three values, "Pop1" one.</summary>
    private static int Pops(StackBehaviour behaviour) =>
        behaviour is StackBehaviour.Pop0 or StackBehaviour.Varpop ? 0 : behaviour.ToString().Split('_').Length;

    private static int Pushes(StackBehaviour behaviour) =>
        behaviour is StackBehaviour.Push0 or StackBehaviour.Varpush ? 0 : behaviour.ToString().Split('_').Length;
}
